import { activityRule } from './activityRule';
import { any, columns, first, flag, gifts, list, type Read, record, whole } from './reading';

const loginDay = columns({ code: whole }, { day: first }, { gifts });
const data = record({ tasks: list(record({ code: whole, key: whole /* days */, targeted: flag })) });

export function loginDayState(
  { code, day }: Read<typeof loginDay>,
  { tasks }: Read<typeof data>,
): 'open' | 'ready' | 'claimed' {
  const records = tasks.filter((one) => one.code === code);
  if (records.some(({ targeted }) => targeted)) return 'claimed';
  return records.some(({ key }) => key >= day) ? 'ready' : 'open';
}

/** Seven gifts for a newcomer's first seven days in the game. */
export const sevenDays = activityRule(columns(any, { days: list(loginDay) }), data, ({ days }, data) =>
  days.filter((one) => loginDayState(one, data) === 'ready').map(({ code, gifts }) => [code, gifts]),
);

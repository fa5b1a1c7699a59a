import { activityRule } from './activityRule';
import { any, flag, gifts, list, type Read, record, row, whole } from './reading';

const day = row(whole /* task */, list(whole) /* the day */, gifts);
const data = record({ tasks: list(record({ code: whole, key: whole /* days */, targeted: flag })) });

export function loginDayState(
  [task, [goal = 0]]: Read<typeof day>,
  { tasks }: Read<typeof data>,
): 'open' | 'ready' | 'claimed' {
  const records = tasks.filter(({ code }) => code === task);
  if (records.some(({ targeted }) => targeted)) return 'claimed';
  return records.some(({ key }) => key >= goal) ? 'ready' : 'open';
}

/** Seven gifts for a newcomer's first seven days in the game. */
export const sevenDays = activityRule(row(any, list(day)), data, ([, days], data) =>
  days.filter((one) => loginDayState(one, data) === 'ready').map(([task, , gift]) => [task, gift]),
);

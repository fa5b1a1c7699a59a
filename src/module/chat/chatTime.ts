import { DAY, ServerDate } from '#core/utils/time/ServerDate';
import { i18n } from '#runtime/i18n';

const days = ['今天', '昨天', '前天'];

/** When something was said, by the clock of the server's zone: "昨天 9:05". */
export function timeLabel(sendDt: number): string {
  const then = ServerDate.of(sendDt);
  const midnight = new ServerDate().at([0]);
  const ago = Math.max(0, Math.ceil((midnight - then.time) / DAY));
  if (ago >= days.length) return i18n('3天前');
  return `${i18n(days[ago])} ${then.hour}:${String(then.minute).padStart(2, '0')}`;
}

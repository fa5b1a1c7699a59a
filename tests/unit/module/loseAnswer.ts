import { failAll } from '#extension/socket/RequestWaiter';
import { LostAnswers } from '#module/net/LostAnswers';

/** The answer to a request never comes; then the stores are told anew, and the player may ask again. */
export function loseAnswer(args: readonly unknown[] = [], reason: 'timeout' | 'closed' = 'timeout'): void {
  failAll(args, { reason });
  LostAnswers.Ins.tell(false);
}

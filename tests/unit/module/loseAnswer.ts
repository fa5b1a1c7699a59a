import { failAll } from '#extension/socket/RequestWaiter';
import { LostAnswers } from '#module/net/LostAnswers';

/** Fails a request as if its answer were lost, and reports the stores as reloaded, which allows new requests. */
export function loseAnswer(args: readonly unknown[] = [], reason: 'timeout' | 'closed' = 'timeout'): void {
  failAll(args, { reason });
  LostAnswers.Ins.onReloaded(false);
}

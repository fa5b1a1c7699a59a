import { RequestWaiter } from '#extension/socket/RequestWaiter';
import { LostAnswers } from './LostAnswers';

/**
 * Sends a request for a link of another player, which counts only once. The link often brings the player back to a page
 * whose connection has closed meanwhile, so a request that is lost is sent again when all data has been loaded anew.
 * `send` must pass `args` on to the request, which the server must accept twice.
 */
export function sendWithRetry(send: (args: unknown[]) => void): void {
  const waiter = new RequestWaiter(undefined, ({ reason }) => {
    if (reason !== 'refused') LostAnswers.Ins.whenReloaded(() => sendWithRetry(send));
  });
  send([waiter]);
}

import type { SocketMgr } from '#extension/socket/SocketMgr';
import type { Clock } from '#runtime/Clock';
import type { Player } from './Player';

interface Handle {
  clock: Clock;
  SocketMgr: typeof SocketMgr;
  /** Factor by which the page's time runs faster than real time. */
  pace?: number;
}
declare const game: Handle;

/**
 * Lets the page's time run faster from now on, with fewer frames, to shorten animations. While a request is pending, it
 * runs at normal speed. A reload ends this. Use 1 to read messages that show only briefly, and 0 to stop the time.
 */
export const timeLapse = (player: Player, pace = 6): Promise<void> =>
  player.run((pace) => {
    const { clock, SocketMgr } = game;
    const isOn = game.pace !== undefined;
    game.pace = pace;
    if (isOn) return;
    let pending = 0;
    const { fetch } = globalThis;
    globalThis.fetch = (...request) => {
      pending++;
      return fetch(...request).finally(() => pending--);
    };
    clock.takeOver();
    clock.frameRate = 20;
    let last = performance.now();
    const step = async () => {
      const now = performance.now();
      const factor = pending || SocketMgr.Ins.pendingCount ? 1 : (game.pace ?? 1);
      const ms = Math.min(100, (now - last) * factor);
      last = now;
      await clock.advance(ms);
      setTimeout(step);
    };
    void step();
  }, pace);

import type { SocketMgr } from '#extension/socket/SocketMgr';
import type { Clock } from '#runtime/Clock';
import type { Player } from './Player';

interface Handle {
  clock: Clock;
  SocketMgr: typeof SocketMgr;
  /** So many times faster than outside. */
  pace?: number;
}
declare const game: Handle;

/**
 * From now on the page's time runs several times faster, with fewer frames: nobody waits for animations, and taps and
 * waits stay as they are. While an answer is still to come it runs as outside. A reload ends it; 1 suits short messages.
 */
export const timeLapse = (player: Player, pace = 6): Promise<void> =>
  player.run((pace) => {
    const { clock, SocketMgr } = game;
    const isOn = game.pace !== undefined;
    game.pace = pace;
    if (isOn) return;
    let asked = 0;
    const { fetch } = globalThis;
    globalThis.fetch = (...request) => {
      asked++;
      return fetch(...request).finally(() => asked--);
    };
    clock.takeOver();
    clock.frameRate = 20;
    let last = performance.now();
    const go = async () => {
      const now = performance.now();
      const times = asked || SocketMgr.Ins.pendingCount ? 1 : (game.pace ?? 1);
      const ms = Math.min(100, (now - last) * times);
      last = now;
      await clock.advance(ms);
      setTimeout(go);
    };
    void go();
  }, pace);

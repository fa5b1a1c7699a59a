import type { GameSpine } from '#extension/game/GameSpine';
import { TimeMgr } from '#runtime/TimeMgr';

/** Seconds after which an effect counts as over, even if it never loaded. */
export const EFFECT_TIMEOUT = 2;

/** Plays an effect and calls `done` exactly once: at the effect's end or after the timeout. */
export function playOnce(spine: GameSpine, source: string, animation: string, done: () => void): void {
  const end = () => {
    TimeMgr.remove(timer);
    spine.setCompleteListener(undefined);
    done();
  };
  const timer = TimeMgr.callLater(EFFECT_TIMEOUT, end);
  spine.source = source;
  spine.playOnce(animation, end);
}

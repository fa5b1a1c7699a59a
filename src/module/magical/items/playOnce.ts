import type { GameSpine } from '#extension/game/GameSpine';
import { TimeMgr } from '#runtime/TimeMgr';

/** Seconds. Nothing waits longer for an effect. */
export const LONGEST = 2;

/** Plays an effect, and tells its end once, also when it never comes. */
export function playOnce(spine: GameSpine, source: string, animation: string, done: () => void): void {
  const end = () => {
    TimeMgr.remove(timer);
    spine.setCompleteListener(undefined);
    done();
  };
  const timer = TimeMgr.callLater(LONGEST, end);
  spine.source = source;
  spine.setCompleteListener(end);
  spine.play(animation, false, true);
}

import type { GameSpine } from '#extension/game/GameSpine';
import { TimeMgr } from '#runtime/TimeMgr';

/** Seconds after which `done` is called even if the effect hasn't ended. */
const EFFECT_TIMEOUT = 2;

const FOLDER = 'activity/ui/348/spine/';

/** Plays an effect of the maze once and hides it. Returns a function that stops it without calling `done`. */
export function playEffect(spine: GameSpine, name: string, done: () => void, speed = 1): () => void {
  const stop = () => {
    TimeMgr.remove(timer);
    spine.setCompleteListener(undefined);
    spine.node.active = false;
  };
  const end = () => {
    stop();
    done();
  };
  const timer = TimeMgr.callLater(EFFECT_TIMEOUT, end);
  spine.node.active = true;
  spine.source = FOLDER + name;
  spine.timeScale = speed;
  spine.setCompleteListener(end);
  spine.play(name, false, true);
  return stop;
}

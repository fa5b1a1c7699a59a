import type { GameSpine } from '#extension/game/GameSpine';
import { clock } from '#runtime/Clock';

/** Milliseconds. Nothing waits longer for an effect, whatever becomes of it. */
const LONGEST = 2000;

const FOLDER = 'activity/ui/348/spine/';

/** Plays one of the maze's effects once and hides it. Answers how to call it off; `done` isn't told then. */
export function playEffect(spine: GameSpine, name: string, done: () => void, speed = 1): () => void {
  const stop = () => {
    clock.cancel(timer);
    spine.setCompleteListener(undefined);
    spine.node.active = false;
  };
  const end = () => {
    stop();
    done();
  };
  const timer = clock.after(LONGEST, end);
  spine.node.active = true;
  spine.source = FOLDER + name;
  spine.timeScale = speed;
  spine.setCompleteListener(end);
  spine.play(name, false, true);
  return stop;
}

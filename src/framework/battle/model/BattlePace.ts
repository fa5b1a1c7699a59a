import type { Pace } from '#engine/motion/Tween';

/** Speed of a battle or of something in it. While paused, time doesn't pass for it. */
export class BattlePace implements Pace {
  /** Battle seconds per real second, also while paused. */
  speed = 1;
  isPaused = false;

  get timeScale(): number {
    return this.isPaused ? 0 : this.speed;
  }
}

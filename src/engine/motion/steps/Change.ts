import type { EaseFunction } from '#runtime/EaseUtils';
import type { Run } from './Step';
import { Timed } from './Timed';
import type { Fields, Track } from './Track';

/** Changes some properties of a target to their goals. */
export class Change extends Timed {
  constructor(
    private readonly target: Fields,
    private readonly tracks: readonly Track[],
    seconds: number,
    ease?: EaseFunction,
    onStep?: (progress: number) => void,
  ) {
    super(seconds, ease, onStep);
  }

  override begin(): void {
    super.begin();
    for (const track of this.tracks) track.begin();
  }

  protected override show(part: number, run: Run): void {
    for (const track of this.tracks) {
      // A setter may have stopped the tween or destroyed the target. Parallel steps go on.
      if (!run.on || this.target.isValid === false) return;
      track.show(part);
    }
  }
}

import type { TrackEntry } from './TrackEntry';

/** Seconds after which a play that can't be shown reports its end. */
export const MISSING_TIME = 0.3;

/**
 * Plays of missing animations. Screens unlock and close when an animation ends, so these report an end too, after a
 * short while; looped ones report it again and again.
 */
export class MissingPlays {
  private readonly plays: TrackEntry[] = [];

  get size(): number {
    return this.plays.length;
  }

  add(trackIndex: number, name: string, loop: boolean): void {
    this.remove(trackIndex);
    const animation = { name, duration: MISSING_TIME };
    const times = { trackTime: 0, animationStart: 0, animationEnd: MISSING_TIME };
    this.plays.push({ trackIndex, animation, loop, ...times });
  }

  /** A later play on the same track takes the place of a missing one. */
  remove(trackIndex: number): void {
    const place = this.plays.findIndex((play) => play.trackIndex === trackIndex);
    if (place >= 0) this.plays.splice(place, 1);
  }

  clear(): void {
    this.plays.length = 0;
  }

  update(dt: number, onComplete: (play: TrackEntry) => void): void {
    for (let i = this.plays.length - 1; i >= 0; i--) {
      const play = this.plays[i];
      const round = Math.floor(play.trackTime / MISSING_TIME);
      play.trackTime += dt;
      if (Math.floor(play.trackTime / MISSING_TIME) === round) continue;
      if (!play.loop) this.plays.splice(i, 1);
      onComplete(play);
    }
  }
}

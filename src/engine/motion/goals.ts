import { Color } from '#runtime/Color';
import type { Point } from '../math/geometry';
import { ColorTrack } from './steps/ColorTrack';
import { NumberTrack } from './steps/NumberTrack';
import type { Fields, Track } from './steps/Track';

/** Type of a property's goal; `never` for properties that can't be tweened. */
type GoalOf<V> = V extends number ? number : V extends Color ? Color | number | string : never;

/** Goals of a tween by the target's properties: numbers, colours, and a whole point as `position`. */
export type Goals<T> = {
  [K in keyof T as [GoalOf<NonNullable<T[K]>>] extends [never] ? never : K]?: GoalOf<NonNullable<T[K]>>;
} & (T extends Point & { position: Point } ? { position?: Readonly<Point> } : unknown);

export function tracksTo(target: Fields, goals: object, relative: boolean): Track[] {
  const tracks: Track[] = [];
  for (const [key, goal] of Object.entries(goals)) {
    if (key === 'position') {
      tracks.push(
        new NumberTrack(target, 'x', goal.x, relative),
        new NumberTrack(target, 'y', goal.y, relative),
      );
    } else if (typeof goal === 'number' && !(target[key] instanceof Color)) {
      tracks.push(new NumberTrack(target, key, goal, relative));
    } else tracks.push(new ColorTrack(target, key, Color.from(goal)));
  }
  return tracks;
}

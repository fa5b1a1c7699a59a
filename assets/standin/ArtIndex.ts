/** What the baked art holds. The name of its own file never changes; those that it names change with their content. */
export const ART_INDEX = 'standin/index.json';

/** Place on the page and, for what stretches, the left, top, right and bottom border, all in pixels. */
export type Place = readonly [x: number, y: number, width: number, height: number, ...border: number[]];

/** A page with pictures of many sizes. */
export interface MixedPage {
  readonly file: string;
  /** Pixels to a design unit. */
  readonly resolution: number;
  readonly pictures: Readonly<Record<string, Place>>;
}

/** Pages full of squares of one size, in rows: a short way to tell of many. */
export interface SquarePages {
  /** First part of the pictures' names, such as `icon`. */
  readonly kind: string;
  readonly resolution: number;
  /** Side of a picture, and the step from one to the next, in pixels. */
  readonly side: number;
  readonly step: number;
  readonly columns: number;
  /** By file, the last parts of the names, in order. */
  readonly files: Readonly<Record<string, string>>;
}

export interface ArtIndex {
  readonly mixed: readonly MixedPage[];
  readonly squares: readonly SquarePages[];
}

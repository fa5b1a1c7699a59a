/**
 * File that lists the baked pictures. Its own name never changes; the pages that it names change theirs with their
 * content.
 */
export const ART_INDEX = 'standin/index.json';

/** A picture's rectangle on its page and, if it stretches, its left, top, right and bottom border, all in pixels. */
export type Place = readonly [x: number, y: number, width: number, height: number, ...border: number[]];

/** A page with pictures of many sizes. */
export interface MixedPage {
  readonly file: string;
  /** Pixels per design unit. */
  readonly resolution: number;
  readonly pictures: Readonly<Record<string, Place>>;
}

/** Pages with rows of square pictures of one size. Listing only their names keeps the index short. */
export interface SquarePages {
  /** First part of the pictures' names, such as `icon`. */
  readonly kind: string;
  readonly resolution: number;
  /** Side of a picture, and the step from one to the next, in pixels. */
  readonly side: number;
  readonly step: number;
  readonly columns: number;
  /** By file, the last parts of the pictures' names, in order, separated by spaces. */
  readonly files: Readonly<Record<string, string>>;
}

export interface ArtIndex {
  readonly mixed: readonly MixedPage[];
  readonly squares: readonly SquarePages[];
}

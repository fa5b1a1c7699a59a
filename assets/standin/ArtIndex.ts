/** What the baked art holds. The name of its own file never changes; those that it names change with their content. */
export const ART_INDEX = 'standin/index.json';

/** Place on the page and, for what stretches, the left, top, right and bottom border, all in pixels. */
export type Place = readonly [x: number, y: number, width: number, height: number, ...border: number[]];

export interface ArtPage {
  readonly file: string;
  /** Pixels to a design unit. */
  readonly resolution: number;
  readonly pictures: Readonly<Record<string, Place>>;
}

export interface ArtIndex {
  readonly pages: readonly ArtPage[];
  /** File of each sound by its name. */
  readonly sounds: Readonly<Record<string, string>>;
}

import type { Point } from '#engine/math/geometry';
import { Color } from '#runtime/Color';

/** A place. Some loaders give a third number, which means nothing here. */
export type Place = Readonly<Point & { z?: number }>;
type Tint = Color | number | string;

/** A row of stars. */
export interface StarInfo {
  starLevel: number;
  /** Between two stars. */
  gap?: number;
  /** Pictures and animations for the first stars, in place of their own. */
  customStarImg?: readonly string[];
  customStarEffect?: readonly string[];
}

const MIDDLE: Place = { x: 0, y: 0 };
const STARS: Place = { x: -90, y: -37 };
const LEVEL: Place = { x: 62, y: 54 };

/** What an item cell draws. A loader fills a new one for each request. */
export class BaseItemRenderData {
  icon = '';
  iconPos: Place = MIDDLE;
  /** Frame of the quality. */
  frame = '';
  /** Marks at the upper corners. */
  leftType = '';
  rightType = '';
  /** -1 shows none; so with the two levels below. */
  level = -1;
  levelColor: Tint = Color.WHITE;
  levelPos: Place = LEVEL;
  starPos: Place = STARS;
  iconFrame = '';
  name = '';
  nameColor: Tint = Color.WHITE;
  runeLevel = -1;
  specialLevel = -1;
  /** Without one no count shows. */
  num?: number;
  starInfo?: StarInfo;
}

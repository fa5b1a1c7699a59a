import type { Point } from '#engine/math/geometry';
import { Color } from '#runtime/Color';

/** A position. Some loaders also give a `z`, which is ignored. */
export type Place = Readonly<Point & { z?: number }>;
type Tint = Color | number | string;

/** A row of stars. */
export interface StarInfo {
  starLevel: number;
  /** Distance between two stars. */
  gap?: number;
  /** Pictures and animations for the first stars, in place of their own. */
  customStarImg?: readonly string[];
  customStarEffect?: readonly string[];
}

const ICON_POS: Place = { x: 0, y: 0 };
const STAR_POS: Place = { x: -90, y: -37 };
const LEVEL_POS: Place = { x: 62, y: 54 };

/** What an item cell draws. A loader fills a new one for each request. */
export class BaseItemRenderData {
  icon = '';
  iconPos: Place = ICON_POS;
  /** Frame of the quality. */
  frame = '';
  /** Marks at the upper corners. */
  leftType = '';
  rightType = '';
  /** -1 hides the level. The same holds for `runeLevel` and `specialLevel`. */
  level = -1;
  levelColor: Tint = Color.WHITE;
  levelPos: Place = LEVEL_POS;
  starPos: Place = STAR_POS;
  iconFrame = '';
  name = '';
  nameColor: Tint = Color.WHITE;
  runeLevel = -1;
  specialLevel = -1;
  /** Undefined hides the count. */
  num?: number;
  starInfo?: StarInfo;
}

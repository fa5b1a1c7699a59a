import { transformRow, transformStars } from '#rules/growth/transforms';

/** The rules of the transform as other features ask for them. */
export class HeroTransformUtil {
  /** How many stars a transform level has turned blue. */
  static getTransformSectionByLevel = transformStars;
  static getHeroTransformCurCfg = transformRow;
}

import { transformRow, transformStars } from '#rules/growth/transforms';

/** Rules of hero transformations, for other features. */
export class HeroTransformUtil {
  /** Number of stars that are blue at a transform level. */
  static getTransformSectionByLevel = transformStars;
  static getHeroTransformCurCfg = transformRow;
}

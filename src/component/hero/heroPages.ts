import type { ViewRef } from '#framework/view/viewRef';

/** The pages of the hero trainer. */
export enum HeroQuickTrainSubViewType {
  UpLevel = 0,
  Equip = 1,
  UpStar = 2,
  Rune = 3,
}

/**
 * The pages that show one hero, also one of another player. Features register their own:
 * `heroPages[HeroQuickTrainSubViewType.Rune] = HeroRuneSubView;`, with the reference from their `views.ts`.
 */
export const heroPages: Partial<Record<HeroQuickTrainSubViewType, ViewRef<unknown>>> = {};

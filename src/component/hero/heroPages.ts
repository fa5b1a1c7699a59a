import type { BaseView } from '#framework/view/base/BaseView';

/** The pages of the hero trainer. */
export enum HeroQuickTrainSubViewType {
  UpLevel = 0,
  Equip = 1,
  UpStar = 2,
  Rune = 3,
}

type PageClass = new () => BaseView<never>;

/**
 * The pages that show one hero, also one of another player. The heroes and their gear bring them:
 * `heroPages[HeroQuickTrainSubViewType.Rune] = async () => (await import('./subViews/HeroRuneSubView')).HeroRuneSubView;`
 */
export const heroPages: Partial<Record<HeroQuickTrainSubViewType, () => Promise<PageClass>>> = {};

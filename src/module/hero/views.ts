import { HeroQuickTrainSubViewType, heroPages } from '#component/hero/heroPages';
import { viewRef } from '#framework/view/viewRef';

export const HeroMainView = viewRef('HeroMainView', () => import('./view/HeroMainView'));
export const HeroQuickTrainView = viewRef(
  'HeroQuickTrainView',
  () => import('./view/HeroQuickTrainView'),
  () => HeroUpLevelSubView,
);
export const HeroUpSectionView = viewRef('HeroUpSectionView', () => import('./view/HeroUpSectionView'));
export const HeroUpSectionSuccessView = viewRef(
  'HeroUpSectionSuccessView',
  () => import('./view/HeroUpSectionSuccessView'),
);
export const HeroUpStarSuccessView = viewRef(
  'HeroUpStarSuccessView',
  () => import('./view/HeroUpStarSuccessView'),
);
export const HeroUpStarAutoExchangePanel = viewRef(
  'HeroUpStarAutoExchangePanel',
  () => import('./view/HeroUpStarAutoExchangePanel'),
);
export const HeroBagView = viewRef('HeroBagView', () => import('./view/HeroBagView'));
export const HeroChipExchangePanel = viewRef(
  'HeroChipExchangePanel',
  () => import('./view/HeroChipExchangePanel'),
);
export const HeroAttrDetailView = viewRef('HeroAttrDetailView', () => import('./view/HeroAttrDetailView'));

// Pages of the training screen
export const HeroUpLevelSubView = viewRef('HeroUpLevelSubView', () => import('./view/HeroUpLevelSubView'));
export const HeroUpStarSubView = viewRef('HeroUpStarSubView', () => import('./view/HeroUpStarSubView'));
heroPages[HeroQuickTrainSubViewType.UpLevel] = HeroUpLevelSubView;
heroPages[HeroQuickTrainSubViewType.UpStar] = HeroUpStarSubView;

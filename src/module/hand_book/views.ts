import { viewRef } from '#framework/view/viewRef';

export const HandBookMainView = viewRef('HandBookMainView', () => import('./view/HandBookMainView'));
export const HandBookScoreRewardView = viewRef(
  'HandBookScoreRewardView',
  () => import('./view/HandBookScoreRewardView'),
);
export const HandBookHeroDetailView = viewRef(
  'HandBookHeroDetailView',
  () => import('./view/HandBookHeroDetailView'),
);
export const HandBookSkinDetailView = viewRef(
  'HandBookSkinDetailView',
  () => import('./view/HandBookSkinDetailView'),
);

import { viewRef } from '#framework/view/viewRef';

export const CommonRankAndRewardPanel = viewRef(
  'CommonRankAndRewardPanel',
  () => import('./view/CommonRankAndRewardPanel'),
);
export const CommonRankSubView = viewRef('CommonRankSubView', () => import('./view/CommonRankSubView'));
export const CommonRankRewardSubView = viewRef(
  'CommonRankRewardSubView',
  () => import('./view/CommonRankRewardSubView'),
);
export const CommonRankShowRewardView = viewRef(
  'CommonRankShowRewardView',
  () => import('./view/CommonRankShowRewardView'),
);
export const CommonRankRewardAndTopRewardView = viewRef(
  'CommonRankRewardAndTopRewardView',
  () => import('./view/CommonRankRewardAndTopRewardView'),
);

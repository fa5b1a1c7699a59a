import { viewRef } from '#framework/view/viewRef';

export const ActView3 = viewRef('ActView3', () => import('./view/ActView3'));
export const ActView7 = viewRef('ActView7', () => import('./view/ActView7'));
export const ActView8 = viewRef('ActView8', () => import('./view/ActView8'));
export const ActView10 = viewRef('ActView10', () => import('./view/ActView10'));
export const ActView12 = viewRef('ActView12', () => import('./view/ActView12'));
export const ActView14 = viewRef('ActView14', () => import('./view/ActView14'));
export const ActView20 = viewRef('ActView20', () => import('./view/ActView20'));
export const ActView21 = viewRef('ActView21', () => import('./view/ActView21'));
export const ActView21Kefu = viewRef('ActView21Kefu', () => import('./view/ActView21Kefu'));
export const ActView34 = viewRef('ActView34', () => import('./view/ActView34'));
export const ActView40 = viewRef('ActView40', () => import('./view/ActView40'));
export const ActView52 = viewRef('ActView52', () => import('./view/ActView52'));
export const ActView68 = viewRef('ActView68', () => import('./view/ActView68'));
export const ActView346 = viewRef('ActView346', () => import('./view/ActView346'));
export const ActView346TaskPanel = viewRef('ActView346TaskPanel', () => import('./view/ActView346TaskPanel'));
export const ActView350 = viewRef('ActView350', () => import('./view/ActView350'));
export const ActView350RewardView = viewRef(
  'ActView350RewardView',
  () => import('./view/ActView350RewardView'),
);
export const ActView352 = viewRef('ActView352', () => import('./view/ActView352'));
export const ActView352JumpView = viewRef('ActView352JumpView', () => import('./view/ActView352JumpView'));

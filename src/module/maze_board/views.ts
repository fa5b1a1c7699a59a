import { viewRef } from '#framework/view/viewRef';

export const ActView348 = viewRef('ActView348', () => import('./view/ActView348'));
export const ActView348ShopView = viewRef('ActView348ShopView', () => import('./view/ActView348ShopView'));
export const Actview348TipsView = viewRef('Actview348TipsView', () => import('./view/ActView348TipsView'));
export const ActView348TalkView = viewRef('ActView348TalkView', () => import('./view/ActView348TalkView'));
export const ActView348EndView = viewRef('ActView348EndView', () => import('./view/ActView348EndView'));
export const ActView348RewardView = viewRef(
  'ActView348RewardView',
  () => import('./view/ActView348RewardView'),
);
export const ActView356 = viewRef('ActView356', () => import('./view/ActView356'));
export const ActViewPVEBarrier = viewRef('ActViewPVEBarrier', () => import('./view/ActViewPVEBarrier'));
export const ActView8027 = viewRef('ActView8027', () => import('./view/ActView8027'));

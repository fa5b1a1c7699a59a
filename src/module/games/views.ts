import { viewRef } from '#framework/view/viewRef';

export const ActView71 = viewRef('ActView71', () => import('./view/ActView71'));
export const ActView337EndView = viewRef('ActView337EndView', () => import('./view/ActView337EndView'));
export const ActView340 = viewRef('ActView340', () => import('./view/ActView340'));
export const ActView340Chose = viewRef('ActView340Chose', () => import('./view/ActView340Chose'));
export const ActView340RewardPanel = viewRef(
  'ActView340RewardPanel',
  () => import('./view/ActView340RewardPanel'),
);
export const ActView1340 = viewRef('ActView1340', () => import('./view/ActView1340'));
export const ActView3071 = viewRef('ActView3071', () => import('./view/ActView3071'));
export const FlyMoonView = viewRef('FlyMoonView', () => import('./view/FlyMoonView'));
export const ActView6017 = viewRef('ActView6017', () => import('./view/ActView6017'));
export const ActLanternEntrance = viewRef('ActLanternEntrance', () => import('./view/ActLanternEntrance'));
export const ActMidAutumnEntrance = viewRef(
  'ActMidAutumnEntrance',
  () => import('./view/ActMidAutumnEntrance'),
);
export const MGFlyBirdView = viewRef('MGFlyBirdView', () => import('./view/MGFlyBirdView'));

import { viewRef } from '#framework/view/viewRef';

export const FishTankMainView = viewRef('FishTankMainView', () => import('./view/FishTankMainView'));
export const FishTankUpgradeResultView = viewRef(
  'FishTankUpgradeResultView',
  () => import('./view/FishTankUpgradeResultView'),
);
export const FishTankChooseFishView = viewRef(
  'FishTankChooseFishView',
  () => import('./view/FishTankChooseFishView'),
);

import { viewRef } from '#framework/view/viewRef';

export const FishingEquipUpgradeView = viewRef(
  'FishingEquipUpgradeView',
  () => import('./view/FishingEquipUpgradeView'),
);
export const FishingLevelView = viewRef('FishingLevelView', () => import('./view/FishingLevelView'));
export const FishingAttrDetailView = viewRef(
  'FishingAttrDetailView',
  () => import('./view/FishingAttrDetailView'),
);
export const FishingGroundView = viewRef('FishingGroundView', () => import('./view/FishingGroundView'));
export const FishingHandBookDetailView = viewRef(
  'FishingHandBookDetailView',
  () => import('./view/FishingHandBookDetailView'),
);
export const FishingBaitView = viewRef('FishingBaitView', () => import('./view/FishingBaitView'));
export const FishDebugView = viewRef('FishDebugView', () => import('./view/FishDebugView'));
export const FishingBoxAttrView = viewRef('FishingBoxAttrView', () => import('./view/FishingBoxAttrView'));
export const FishAllSellView = viewRef('FishAllSellView', () => import('./view/FishAllSellView'));
export const FishingBoxView = viewRef('FishingBoxView', () => import('./view/FishingBoxView'));
export const FishingBoxUpgradeView = viewRef(
  'FishingBoxUpgradeView',
  () => import('./view/FishingBoxUpgradeView'),
);
export const FishingBoxChangeView = viewRef(
  'FishingBoxChangeView',
  () => import('./view/FishingBoxChangeView'),
);
export const FishingDailyTaskView = viewRef(
  'FishingDailyTaskView',
  () => import('./view/FishingDailyTaskView'),
);
export const FishingSimpleDetailView = viewRef(
  'FishingSimpleDetailView',
  () => import('./view/FishingSimpleDetailView'),
);
export const FishingMainView = viewRef('FishingMainView', () => import('./view/FishingMainView'));
export const FishDetailView = viewRef('FishDetailView', () => import('./view/FishDetailView'));
export const FishingPreView = viewRef('FishingPreView', () => import('./view/FishingPreView'));
export const FishingHostView = viewRef('FishingHostView', () => import('./view/FishingHostView'));
export const FishSimpleDescView = viewRef('FishSimpleDescView', () => import('./view/FishSimpleDescView'));

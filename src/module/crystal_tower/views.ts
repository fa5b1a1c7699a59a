import { viewRef } from '#framework/view/viewRef';

export const CrystalTowerMainView = viewRef(
  'CrystalTowerMainView',
  () => import('./view/CrystalTowerMainView'),
);

import { viewRef } from '#framework/view/viewRef';

export const BagView = viewRef('BagView', () => import('./view/BagView'));
export const BagItemUseView = viewRef('BagItemUseView', () => import('./view/BagItemUseView'));
export const BagNonselectableItemUsePanel = viewRef(
  'BagNonselectableItemUsePanel',
  () => import('./view/BagNonselectableItemUsePanel'),
);

import { viewRef } from '#framework/view/viewRef';

export const NeighboursView = viewRef('NeighboursView', () => import('./view/NeighboursView'));

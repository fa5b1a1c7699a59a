import { viewRef } from '#framework/view/viewRef';

export const ToyDetailView = viewRef('ToyDetailView', () => import('./view/ToyDetailView'));
export const ToySelectView = viewRef('ToySelectView', () => import('./view/ToySelectView'));

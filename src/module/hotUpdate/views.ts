import { viewRef } from '#framework/view/viewRef';

export const HotUpdateView = viewRef('HotUpdateView', () => import('./view/HotUpdateView'));

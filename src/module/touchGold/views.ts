import { viewRef } from '#framework/view/viewRef';

export const TouchGoldView = viewRef('TouchGoldView', () => import('./view/TouchGoldView'));

import { viewRef } from '#framework/view/viewRef';

/** Points at the next thing to touch. */
export const GuideView = viewRef('GuideView', () => import('./view/GuideView'));

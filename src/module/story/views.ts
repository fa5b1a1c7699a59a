import { viewRef } from '#framework/view/viewRef';

/** Tells a story over whatever shows. */
export const StoryView = viewRef('StoryView', () => import('./view/StoryView'));

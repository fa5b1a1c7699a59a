import { viewRef } from '#framework/view/viewRef';

/** Plays a story above all other views. */
export const StoryView = viewRef('StoryView', () => import('./view/StoryView'));

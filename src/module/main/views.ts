import { viewRef } from '#framework/view/viewRef';

/** The pictures beside the game in wide windows. */
export const BackGroundView = viewRef('BackGroundView', () => import('./view/BackGroundView'));
export const MainView = viewRef('MainView', () => import('./view/MainView'));

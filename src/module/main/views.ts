import { viewRef } from '#framework/view/viewRef';

export const MainView = viewRef('MainView', () => import('./view/MainView'));

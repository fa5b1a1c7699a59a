import { viewRef } from '#framework/view/viewRef';

export const HangUpView = viewRef('HangUpView', () => import('./view/HangUpView'));

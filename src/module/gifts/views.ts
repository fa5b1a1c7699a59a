import { viewRef } from '#framework/view/viewRef';

export const ActView6 = viewRef('ActView6', () => import('./view/ActView6'));
export const ActView41 = viewRef('ActView41', () => import('./view/ActView41'));
export const ActView130 = viewRef('ActView130', () => import('./view/ActView130'));
export const ActView7006 = viewRef('ActView7006', () => import('./view/ActView7006'));

import { viewRef } from '#framework/view/viewRef';

export const ActView9 = viewRef('ActView9', () => import('./view/ActView9'));
export const ActView31 = viewRef('ActView31', () => import('./view/ActView31'));
export const ActView92_new = viewRef('ActView92_new', () => import('./view/ActView92_new'));
export const ActView94 = viewRef('ActView94', () => import('./view/ActView94'));
export const ActView2009 = viewRef('ActView2009', () => import('./view/Actview2009'));
export const ActView7087 = viewRef('ActView7087', () => import('./view/ActView7087'));

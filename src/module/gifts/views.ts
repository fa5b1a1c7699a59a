import { viewRef } from '#framework/view/viewRef';

export const ActView2 = viewRef('ActView2', () => import('./view/ActView2'));
export const ActView6 = viewRef('ActView6', () => import('./view/ActView6'));
export const ActView16 = viewRef('ActView16', () => import('./view/ActView16'));
export const ActView32 = viewRef('ActView32', () => import('./view/ActView32'));
export const ActView41 = viewRef('ActView41', () => import('./view/ActView41'));
export const ActView90 = viewRef('ActView90', () => import('./view/ActView90'));
export const ActView130 = viewRef('ActView130', () => import('./view/ActView130'));
export const ActView334 = viewRef('ActView334', () => import('./view/ActView334'));
export const ActView341 = viewRef('ActView341', () => import('./view/ActView341'));
export const ActView345 = viewRef('ActView345', () => import('./view/ActView345'));
export const ActView1016 = viewRef('ActView1016', () => import('./view/ActView1016'));
export const ActView2016 = viewRef('ActView2016', () => import('./view/ActView2016'));
export const ActView7006 = viewRef('ActView7006', () => import('./view/ActView7006'));

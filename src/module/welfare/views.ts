import { viewRef } from '#framework/view/viewRef';

export const ActView10 = viewRef('ActView10', () => import('./view/ActView10'));
export const ActView68 = viewRef('ActView68', () => import('./view/ActView68'));

import { viewRef } from '#framework/view/viewRef';

export const ActView343 = viewRef('ActView343', () => import('./view/ActView343'));
export const ActView351View = viewRef('ActView351View', () => import('./view/ActView351View'));
export const ActView353 = viewRef('ActView353', () => import('./view/ActView353'));
export const ActView355 = viewRef('ActView355', () => import('./view/ActView355'));
export const LuckyTableView = viewRef('LuckyTableView', () => import('./view/LuckyTableView'));

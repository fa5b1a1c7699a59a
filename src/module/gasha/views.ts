import { viewRef } from '#framework/view/viewRef';

export const GashaponMainView = viewRef('GashaponMainView', () => import('./view/GashaponMainView'));
export const GashaponResultView = viewRef('GashaponResultView', () => import('./view/GashaponResultView'));

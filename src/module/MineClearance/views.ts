import { viewRef } from '#framework/view/viewRef';

export const MinePreView = viewRef('MinePreView', () => import('./view/MinePreView'));
export const MineFormationView = viewRef('MineFormationView', () => import('./view/MineFormationView'));
export const TipsView = viewRef('TipsView', () => import('./rise/tipsView'));
export const MineClearanceView = viewRef('MineClearanceView', () => import('./view/MineClearanceView'));
export const riseView = viewRef('riseView', () => import('./rise/riseView'));

import { viewRef } from '#framework/view/viewRef';

export const BattleShellView = viewRef('BattleShellView', () => import('./view/BattleShellView'));
export const BattleReplayView = viewRef('BattleReplayView', () => import('./view/BattleReplayView'));
export const BattlePVPView = viewRef('BattlePVPView', () => import('./view/BattlePVPView'));
export const BattleBossTipView = viewRef('BattleBossTipView', () => import('./show/view/BattleBossTipView'));
export const BattleBossDescView = viewRef(
  'BattleBossDescView',
  () => import('./show/view/BattleBossDescView'),
);
export const BattleResultView = viewRef('BattleResultView', () => import('./view/BattleResultView'));
export const BattleStatisticsView = viewRef(
  'BattleStatisticsView',
  () => import('./view/BattleStatisticsView'),
);

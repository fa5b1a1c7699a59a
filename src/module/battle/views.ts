import { viewRef } from '#framework/view/viewRef';

/** The panel that covers a battle's screen until the battle has loaded. */
export const LOADING_PREFAB = 'battle/prefabs/view/battle_loading_view';
const cover = () => LOADING_PREFAB;

export const BattleShellView = viewRef('BattleShellView', () => import('./view/BattleShellView'), cover);
export const BattleReplayView = viewRef('BattleReplayView', () => import('./view/BattleReplayView'), cover);
export const BattlePVPView = viewRef('BattlePVPView', () => import('./view/BattlePVPView'), cover);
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

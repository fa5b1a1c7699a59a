import { loadPrefab } from '#framework/view/loadPrefab';
import { viewRef } from '#framework/view/viewRef';
import { waitAtMost } from '#framework/view/waitAtMost';

/** The panel that covers a battle's screen until the battle has loaded. */
export const LOADING_PREFAB = 'battle/prefabs/view/battle_loading_view';

/** Maximum seconds for which a battle's screen waits for its cover: a stalled load may take minutes. */
const MAX_COVER_WAIT = 2;

/** Loads a battle's screen together with the panel that covers it. Otherwise, the screen would be empty at first. */
export async function withCover<T>(load: Promise<T>): Promise<T> {
  // If this fails, the screen loads the panel again.
  const coverLoad = loadPrefab(LOADING_PREFAB).catch(() => undefined);
  const code = await load;
  await waitAtMost(MAX_COVER_WAIT, coverLoad);
  return code;
}

export const BattleShellView = viewRef('BattleShellView', () => withCover(import('./view/BattleShellView')));
export const BattleReplayView = viewRef('BattleReplayView', () =>
  withCover(import('./view/BattleReplayView')),
);
export const BattlePVPView = viewRef('BattlePVPView', () => withCover(import('./view/BattlePVPView')));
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

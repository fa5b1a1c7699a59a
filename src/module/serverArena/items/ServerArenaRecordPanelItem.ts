import { DuelItem, type DuelNames } from '#module/battle/items/DuelItem';
import { pointsText } from '#module/season_arena/components/pointsText';
import type { BattleRecord_GameDef_S2C } from '#proxy/proto/GameDefProto';

/** A past fight of the arena of all servers. */
export class ServerArenaRecordPanelItem extends DuelItem<{ recordInfo: BattleRecord_GameDef_S2C }> {
  static override readonly names: DuelNames = {
    heads: ['leftPlayerHead', 'rightPlayerHead'],
    names: ['leftPlayerName', 'rightPlayerName'],
    scores: ['leftPlayerScore', 'rightPlayerScore'],
    replay: 'watchBtn',
  };
  protected readonly pictures = 'serverArena/ui/auto';
  protected readonly scoreText = pointsText;

  protected get fight(): BattleRecord_GameDef_S2C {
    return this.data.recordInfo;
  }
}

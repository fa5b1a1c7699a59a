import { DuelItem, type DuelNames } from '#module/battle/items/DuelItem';
import type { BattleRecord_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { pointsText } from './pointsText';

/** A past fight of the season arena. */
export class SeasonArenaBattleRecordItem extends DuelItem<BattleRecord_GameDef_S2C> {
  static override readonly names: DuelNames = {
    heads: ['playerHead_node_l', 'playerHead_node_r'],
    names: ['name_lb_l', 'name_lb_r'],
    scores: ['integral_lb_l', 'integral_lb_r'],
    replay: 'detail_Btn',
  };
  protected readonly pictures = 'season_arena/ui/ui';
  protected readonly scoreText = pointsText;

  protected get fight(): BattleRecord_GameDef_S2C {
    return this.data;
  }
}

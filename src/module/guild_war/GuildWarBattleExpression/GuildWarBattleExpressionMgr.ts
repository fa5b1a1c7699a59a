import { single } from '#runtime/single';
import { GuildWarBattleStatus } from '../types/GuildWarType';
import type { GuildWarBattleExpression } from './GuildWarBattleExpression';
import { GuildWarBattleExpressionFightEnd } from './GuildWarBattleExpressionFightEnd';
import { GuildWarBattleExpressionFighting } from './GuildWarBattleExpressionFighting';
import { GuildWarBattleExpressionStart } from './GuildWarBattleExpressionStart';

const kinds = {
  [GuildWarBattleStatus.Start]: GuildWarBattleExpressionStart,
  [GuildWarBattleStatus.Fighting]: GuildWarBattleExpressionFighting,
  [GuildWarBattleStatus.FightEnd]: GuildWarBattleExpressionFightEnd,
};

export class GuildWarBattleExpressionMgr {
  static get Ins(): GuildWarBattleExpressionMgr {
    return single(GuildWarBattleExpressionMgr);
  }

  /** Creates a new expression for each call. */
  getExpress(status: keyof typeof kinds): GuildWarBattleExpression {
    return new kinds[status]();
  }
}

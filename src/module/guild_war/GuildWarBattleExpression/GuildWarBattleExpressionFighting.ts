import { ROLE_ACTION } from '#framework/view/model/ROLE_ACTION';
import { BattleOutcome } from '#proxy/proto/BattleProto';
import { SoldierPos } from '../battlefield/soldierPlaces';
import { GuildWarModule } from '../GuildWarModule';
import { GuildWarBattleStatus, type RouteType } from '../types/GuildWarType';
import { GuildWarBattleExpression, type ModelScreen, RouteModel } from './GuildWarBattleExpression';
import { isFoughtOut } from './isFoughtOut';

/** Nobody sees who stands there. */
export const AWAY = { x: 9999, y: 0 };

/** All roads as they are at the moment. */
export class GuildWarBattleExpressionFighting extends GuildWarBattleExpression {
  override play({ models }: ModelScreen): void {
    for (const record of GuildWarModule.Ins.myRecords) {
      const route = record.index as RouteType;
      const isOver = isFoughtOut(record);
      for (const team of [0, 1] as const) {
        const model = models[RouteModel[route][team]];
        const [, front, , end] = SoldierPos(route, team);
        const isWinner =
          record.result === [BattleOutcome.EBattleResultWin, BattleOutcome.EBattleResultLose][team];
        if (!isOver) this.show(model, front, ROLE_ACTION.GJ);
        else this.show(model, isWinner ? end : AWAY, ROLE_ACTION.DJ);
      }
      this.note(route, isOver ? GuildWarBattleStatus.Waiting : GuildWarBattleStatus.Fighting);
    }
  }
}

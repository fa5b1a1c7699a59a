import { ROLE_ACTION } from '#framework/view/model/ROLE_ACTION';
import { BattleOutcome } from '#proxy/proto/BattleProto';
import { SoldierPos } from '../battlefield/soldierPlaces';
import { GuildWarModule } from '../GuildWarModule';
import { GuildWarBattleStatus, type RouteType } from '../types/GuildWarType';
import { isFoughtOut } from '../WarTimes';
import { GuildWarBattleExpression, type ModelScreen, RouteModel } from './GuildWarBattleExpression';

/** Position off the screen, for hidden troops. */
export const HIDDEN_POSITION = { x: 9999, y: 0 };

/** Places the troops of all roads as their fights are now. */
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
        else this.show(model, isWinner ? end : HIDDEN_POSITION, ROLE_ACTION.DJ);
      }
      this.saveStatus(route, isOver ? GuildWarBattleStatus.Waiting : GuildWarBattleStatus.Fighting);
    }
  }
}

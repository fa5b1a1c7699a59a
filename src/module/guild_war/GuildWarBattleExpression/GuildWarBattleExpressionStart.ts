import { ROLE_ACTION } from '#framework/view/model/ROLE_ACTION';
import { LogMgr } from '#runtime/LogMgr';
import { SoldierPos } from '../battlefield/soldierPlaces';
import {
  GuildWarBattleStatus,
  GuildWarStartViewShowTime,
  RouteMap2Name,
  type RouteType,
} from '../types/GuildWarType';
import { GuildWarBattleExpression, type ModelScreen, RouteModel } from './GuildWarBattleExpression';

/** Both sides wait until the start banner has closed, then run to meet each other. */
export class GuildWarBattleExpressionStart extends GuildWarBattleExpression {
  override play({ models }: ModelScreen, route: RouteType): void {
    LogMgr.log(`${RouteMap2Name[route]}路开始`);
    for (const team of [0, 1] as const) {
      const model = models[RouteModel[route][team]];
      const path = SoldierPos(route, team).slice(0, 2);
      this.show(model, path[0], ROLE_ACTION.DJ);
      this.walk(model, path, GuildWarStartViewShowTime, () => {
        model.play(ROLE_ACTION.GJ);
        if (team === 0) this.saveStatus(route, GuildWarBattleStatus.Fighting);
      });
    }
  }
}

import { ROLE_ACTION } from '#framework/view/model/ROLE_ACTION';
import { BattleOutcome } from '#proxy/proto/BattleProto';
import { FlyTime, SoldierPos } from '../battlefield/soldierPlaces';
import { GuildWarModule } from '../GuildWarModule';
import { GuildWarBattleStatus, type RouteType } from '../types/GuildWarType';
import { GuildWarBattleExpression, type ModelScreen, RouteModel, walkTime } from './GuildWarBattleExpression';

/** Seconds until the winner starts to run. */
const START_DELAY = 0.2;

/** The winner runs on to the other camp, and the loser flies off; after a draw both fly off. */
export class GuildWarBattleExpressionFightEnd extends GuildWarBattleExpression {
  override play({ models }: ModelScreen, route: RouteType): void {
    const result = GuildWarModule.Ins.getRouteBattleRecordByRouteIndex(route)?.result;
    let seconds = FlyTime;
    for (const team of [0, 1] as const) {
      const model = models[RouteModel[route][team]];
      const path = SoldierPos(route, team).slice(1);
      this.show(model, path[0], ROLE_ACTION.DJ);
      if (result === [BattleOutcome.EBattleResultWin, BattleOutcome.EBattleResultLose][team]) {
        this.walk(model, path, START_DELAY, () => model.play(ROLE_ACTION.DJ));
        seconds = Math.max(walkTime(path[0], path[1]), walkTime(path[1], path[2]));
      } else this.fly(model, team);
    }
    const { node } = models[RouteModel[route][0]];
    this.later(node, seconds, () => this.saveStatus(route, GuildWarBattleStatus.Over));
  }
}

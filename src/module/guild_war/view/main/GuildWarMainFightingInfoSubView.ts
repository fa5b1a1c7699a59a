import { SubView } from '#framework/view/base/SubView';
import { duelState } from '../../duelPoints';
import { GuildWarModule } from '../../GuildWarModule';
import { DuelPlate } from '../../items/DuelPlate';
import { GuildWarBattleStatus, ROUTES, type RouteType } from '../../types/GuildWarType';
import { warNow } from '../../WarTimes';

/** A plate above each road with a fight: the points that both sides have left, and the current duel. */
export class GuildWarMainFightingInfoSubView extends SubView {
  override initRunData(): void {
    this.mainLoop();
  }

  mainLoop(): void {
    for (const route of ROUTES) {
      const plate = this.getComponent(`fighting_score_info_${route}`, DuelPlate);
      if (!plate) continue;
      const isFought = GuildWarModule.Ins.getRouteStatueByRouteIndex(route) === GuildWarBattleStatus.Fighting;
      plate.node.opacity = isFought ? 255 : 0;
      if (isFought) this.drawDuel(route, plate);
    }
  }

  private drawDuel(route: RouteType, plate: DuelPlate): void {
    const store = GuildWarModule.Ins;
    const theirs = store.opponent?.routes.find(({ index }) => index === route)?.entities.length ?? 0;
    const ours = store.getMyRouteInfoByRouteIndex(route)?.entities.length ?? 0;
    const records = store.getRouteBattleRecordByRouteIndex(route)?.records ?? [];
    const { points, fighters, result } = duelState([ours, theirs], records, warNow());
    plate.showPoints(...points);
    // Between two duels the last one stays visible.
    if (!fighters) return;
    plate.showDuel({ fighters: [store.getBaseInfo(fighters[0]), store.getBaseInfo(fighters[1])], result });
  }
}

import { BasePanel } from '#framework/view/base/BasePanel';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { RankModule } from '#module/rank/RankModule';
import type { CommonRankItem_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { RankingType } from '#proxy/proto/RankingProto';
import { ServerArenaKingAreaTop3Item as Winner } from '../items/ServerArenaKingAreaTop3Item';

/** Maximum number of players shown. */
const MAX_PLAYERS = 50;

/** The summit: the best players of the highest zone. */
export class ServerArenaKingAreaView extends BasePanel {
  override skinName = 'serverArena/prefabs/serverArenaKingAreaView';
  private readonly ui = this.parts({
    player1: Winner,
    player2: Winner,
    player3: Winner,
    rankList: ScrollerListComponent,
  });

  override updateView(): void {
    for (const step of this.steps) step.data = { isLoading: true };
    this.ui.rankList.clearForLoading();
    RankModule.Ins.getRankList(RankingType.RankingTypeServerArenaPeak, 0, undefined, (reply) => {
      if (this.visible) this.draw([...(reply?.ranks ?? [])].slice(0, MAX_PLAYERS));
    });
  }

  private get steps(): readonly Winner[] {
    const { player1, player2, player3 } = this.ui;
    return [player1, player2, player3];
  }

  private draw(ranks: readonly CommonRankItem_GameDef_S2C[]): void {
    const { steps } = this;
    for (const [i, step] of steps.entries()) step.data = ranks[i] ?? {};
    this.ui.rankList.setData(ranks.slice(steps.length));
  }
}

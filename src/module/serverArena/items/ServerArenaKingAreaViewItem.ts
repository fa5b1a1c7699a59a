import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { strengthText } from '#core/utils/NumberFormatUtils';
import { Label } from '#engine/text/Label';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import type { CommonRankItem_GameDef_S2C } from '#proxy/proto/GameDefProto';

/** Row of the ranking, below the first three players. */
export class ServerArenaKingAreaViewItem extends BaseItemRender<CommonRankItem_GameDef_S2C> {
  private readonly ui = this.parts({
    playerRank: Label,
    playerHead: PlayerHeadDataComponent,
    playerName: Label,
    playerFight: Label,
    playerScore: Label,
  });

  override dataChanged(): void {
    const { ui } = this;
    const { rank, key, playerBaseInfo } = this.data;
    ui.playerRank.string = String(rank);
    if (playerBaseInfo) ui.playerHead.data = { baseInfo: playerBaseInfo };
    ui.playerName.string = playerBaseInfo?.name ?? '';
    ui.playerFight.string = strengthText(playerBaseInfo?.fightCap);
    ui.playerScore.string = String(key);
  }
}

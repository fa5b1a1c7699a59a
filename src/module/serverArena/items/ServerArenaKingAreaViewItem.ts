import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { Label } from '#engine/text/Label';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import type { CommonRankItem_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { i18n } from '#runtime/i18n';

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
    const strength = NumberFormatUtils.formatNumStyle1(Number(playerBaseInfo?.fightCap ?? 0));
    ui.playerFight.string = i18n('战力：${0}', strength);
    ui.playerScore.string = String(key);
  }
}

import { showPlayerCard } from '#component/player/PlayerHeadDataComponent';
import { strengthText } from '#core/utils/NumberFormatUtils';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ROLE_ACTION } from '#framework/view/model/ROLE_ACTION';
import { RoleSpine } from '#framework/view/model/RoleSpine';
import { SummonerUtils } from '#module/summoner/SummonerUtils';
import type { CommonRankItem_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { i18n } from '#runtime/i18n';

/** Step of the podium for one of the first three players; `{}` for a vacant one, `isLoading` until they are known. */
export class ServerArenaKingAreaTop3Item extends BaseItemRender<
  Partial<CommonRankItem_GameDef_S2C> & { readonly isLoading?: boolean }
> {
  private readonly ui = this.parts({
    playerModel: RoleSpine,
    shadow: Node,
    touchNode: GameButton,
    playerName: Label,
    playerFight: Label,
    playerScore: Label,
  });

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.ui.touchNode, () => {
      const playerId = this.data?.playerBaseInfo?.playerId;
      if (playerId) showPlayerCard(playerId);
    });
  }

  override dataChanged(): void {
    const { ui } = this;
    const { playerBaseInfo: player, key = 0, isLoading } = this.data;
    for (const node of [ui.playerModel.node, ui.shadow, ui.playerFight.node, ui.playerScore.node]) {
      node.active = player !== undefined;
    }
    ui.playerName.string = player?.name ?? (isLoading ? '' : i18n('虚位以待'));
    if (!player) return;
    ui.playerModel.qualityLevel = SummonerUtils.getSummonerModelQuality();
    ui.playerModel.source = SummonerUtils.getSummonerSkinPath(player.dermaCode);
    ui.playerModel.play(ROLE_ACTION.DJ, true);
    ui.playerFight.string = strengthText(player.fightCap);
    ui.playerScore.string = i18n('积分：${0}', key);
  }
}

import { showPlayerCard } from '#component/player/PlayerHeadDataComponent';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ROLE_ACTION } from '#framework/view/model/ROLE_ACTION';
import { RoleSpine } from '#framework/view/model/RoleSpine';
import { SummonerUtils } from '#module/summoner/SummonerUtils';
import { i18n } from '#runtime/i18n';
import { QualifyingBlockArrestTips } from '../QualifyingEnum';
import { drawPraise, type Honoured, praiseParts } from './honoured';

/** Step of the podium for one of an area's first three players; `{}` for a vacant one, `isLoading` until they are known. */
export class QualifyHonourRankViewTopItem extends BaseItemRender<
  Honoured | { readonly isLoading?: boolean }
> {
  private readonly ui = this.parts({
    ...praiseParts,
    playerModel: RoleSpine,
    shadow: Node,
    playerName: Label,
    touchNode: GameButton,
  });

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.ui.addGroup, () => {
      const { honoured } = this;
      if (honoured) honoured.clickFun(honoured);
    });
    this.onTap(this.ui.touchNode, () => {
      const playerId = this.honoured?.rankData.playerBaseInfo?.playerId;
      const blockArrestTips = i18n(QualifyingBlockArrestTips);
      if (playerId) showPlayerCard(playerId, { blockArrest: true, blockArrestTips });
    });
  }

  override dataChanged(): void {
    const { ui, honoured } = this;
    const player = honoured?.rankData.playerBaseInfo;
    for (const { node } of [ui.playerModel, ui.playerStageName, ui.addGroup])
      node.active = honoured !== undefined;
    ui.shadow.active = honoured !== undefined;
    ui.playerName.string = player?.name ?? ('isLoading' in this.data ? '' : i18n('虚位以待'));
    if (!honoured) return;
    ui.playerModel.qualityLevel = SummonerUtils.getSummonerModelQuality();
    ui.playerModel.source = SummonerUtils.getSummonerSkinPath(player?.dermaCode ?? 0);
    ui.playerModel.play(ROLE_ACTION.DJ, true);
    drawPraise(ui, honoured);
  }

  private get honoured(): Honoured | undefined {
    const { data } = this;
    return data && 'rankData' in data && data.rankData.playerBaseInfo ? data : undefined;
  }
}

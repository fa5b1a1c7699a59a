import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { placeWords } from '#component/player/RnakSubViewItem';
import { rankMapToImg } from '#core/constant/ClientEnum';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import type { CommonRankItem_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { QualifyingUtils } from '../QualifyingUtils';
import { QualifyingStageItem } from './QualifyingStageItem';

/** Number of ranks that get a medal. */
const MEDALS = 3;

/** A player in the ranking of the ladder. */
export class QaulifyingRankViewItem extends BaseItemRender<{ rankData: CommonRankItem_GameDef_S2C }> {
  private readonly ui = this.parts({
    rankTxt: Label,
    playerHead: PlayerHeadDataComponent,
    playerName: Label,
    valueTxt: Label,
    player_frame_plus: GameSprite,
    rank_img: GameSprite,
    server_num: Label,
    stageNode: QualifyingStageItem,
  });
  private readonly more = this.optionalParts({ noRankTxt: Node });

  override dataChanged(): void {
    const { ui, more } = this;
    const { rank = 0, playerBaseInfo, additionInfo } = this.data.rankData;
    ui.rankTxt.string = placeWords(rank);
    ui.rankTxt.node.active = rank > MEDALS;
    if (more.noRankTxt) more.noRankTxt.active = rank <= 0;
    if (playerBaseInfo) {
      ui.playerHead.data = { baseInfo: playerBaseInfo };
      ui.playerName.string = playerBaseInfo.name;
    }
    const hasMedal = rank > 0 && rank <= MEDALS;
    ui.player_frame_plus.source = hasMedal ? `rank/ui/rank/phb_img_txk${rank}` : '';
    ui.rank_img.source = hasMedal ? (rankMapToImg[rank] ?? '') : '';
    ui.server_num.string = playerBaseInfo?.serverId ? i18n('[${0}服]', playerBaseInfo.serverId) : '';
    const { qualifyingLevel = 1 } = readJson<{ qualifyingLevel?: number }>(additionInfo || '{}');
    ui.stageNode.level = qualifyingLevel;
    ui.valueTxt.string = QualifyingUtils.getLevelName(qualifyingLevel);
  }
}

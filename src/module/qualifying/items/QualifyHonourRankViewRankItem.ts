import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { placeWords } from '#component/player/RnakSubViewItem';
import { Label } from '#engine/text/Label';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { i18n } from '#runtime/i18n';
import { QualifyingBlockArrestTips } from '../QualifyingEnum';
import { drawPraise, type Honoured, praiseParts } from './honoured';
import { QualifyingStageItem } from './QualifyingStageItem';

/** Row of an area's ranking, below the first three players. */
export class QualifyHonourRankViewRankItem extends BaseItemRender<Honoured> {
  private readonly ui = this.parts({
    ...praiseParts,
    playerRank: Label,
    playerHeadNode: PlayerHeadDataComponent,
    playerName: Label,
    league: QualifyingStageItem,
  });

  override onLoad(): void {
    super.onLoad();
    const { playerHeadNode } = this.ui;
    playerHeadNode.blockArrest = true;
    playerHeadNode.blockArrestTips = i18n(QualifyingBlockArrestTips);
  }

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.ui.addGroup, () => this.data.clickFun(this.data));
  }

  override dataChanged(): void {
    const { ui, data } = this;
    const { rank, key, playerBaseInfo } = data.rankData;
    ui.playerRank.string = placeWords(rank);
    if (playerBaseInfo) ui.playerHeadNode.data = { baseInfo: playerBaseInfo };
    ui.playerName.string = playerBaseInfo?.name ?? '';
    ui.league.level = key || 1;
    drawPraise(ui, data);
  }
}

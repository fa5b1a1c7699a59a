import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { SummonerDermaLO } from '#config/table/player';
import { Node } from '#engine/scene/Node';
import { ScrollEvent } from '#engine/ui/ScrollView';
import { GameButton } from '#extension/game/GameButton';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { hearHeld } from '#module/bag/hearHeld';
import { skinGifts } from '#rules/growth/summonerGifts';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { showAllGifts } from '../items/showAllGifts';
import { drawWearButton } from '../items/wearButton';
import { SummonerModuleEventType } from '../SummonerModuleEventType';
import { SummonerSkinModule } from '../SummonerSkinModule';
import { SummonerSkinState } from '../SummonerSkinState';
import { summonerRequests } from '../summonerRequests';
import { NewSummonerSkinGetView } from '../views';
import { SummonerLooksPanel } from './SummonerLooksPanel';

/** The summoner's wardrobe. */
export class SummonerSkinSubView extends SummonerLooksPanel {
  override skinName = 'summoner/prefabs/subViews/summonerSkinSubView';
  private readonly ui = this.parts({
    attrNumNode: GameButton,
    operateBtn: ColorCostBtnComponent,
    tips_1: Node,
  });

  override initRunData(): void {
    const rows = SummonerDermaLO.store.getValues().map((row) => ({ row, state: this.stateOf(row) }));
    rows.sort((a, b) => a.state - b.state || b.row.color - a.row.color);
    this.setLooks(
      rows.map(({ row }) => row),
      0,
    );
    this.drawArrow();
  }

  override addEvents(): void {
    const { ui } = this;
    const [skins, type] = [SummonerSkinModule.Ins, SummonerModuleEventType];
    this.onTap(ui.attrNumNode, this.showAllAttributes);
    this.onTap(ui.operateBtn, this.onOperate);
    for (const event of [type.SummonerSkinActive, type.SummonerSkinPutOn] as const) {
      this.hear(skins, event, this.onChanged);
    }
    hearHeld(this, this.onChanged);
    for (const event of [ScrollEvent.Start, ScrollEvent.Scroll, ScrollEvent.End] as const) {
      this.hear(this.stage.content.node, event, this.drawArrow);
    }
  }

  protected stateOf({ code }: SummonerDermaLO): SummonerSkinState {
    return SummonerSkinModule.Ins.stateOf(code);
  }

  protected override drawLook(): void {
    super.drawLook();
    this.drawButton();
  }

  private onChanged(): void {
    this.drawCards();
    this.drawButton();
  }

  private drawButton(): void {
    const { chosen } = this;
    if (chosen) drawWearButton(this.ui.operateBtn, this.stateOf(chosen), readJson(chosen.costs));
  }

  /** Shows an arrow while there are more skins to the right. */
  private drawArrow(): void {
    const { content } = this.stage;
    // Updates `endShowIndex`, which the list itself does only before the next frame.
    content.refresh();
    this.ui.tips_1.opacity = content.endShowIndex >= content.dataProvider.length ? 0 : 255;
  }

  private onOperate(): void {
    const { chosen } = this;
    if (!chosen) return;
    const { code } = chosen;
    const state = this.stateOf(chosen);
    if (state === SummonerSkinState.weared) PopMgr.Ins.show(i18n('已经穿戴'));
    else if (state === SummonerSkinState.unActive) {
      EntityDataLoader.Ins.checkEnough(readJson(chosen.costs), true);
    } else if (state === SummonerSkinState.actived) {
      const uuid = SummonerSkinModule.Ins.getSkinUUidByCode(code);
      if (uuid) summonerRequests.putOnSkin(uuid);
    } else {
      summonerRequests.activateSkin(code, (failure) => {
        if (!failure) UIMgr.Ins.open(NewSummonerSkinGetView, UILayerType.View, { skinCode: code });
      });
    }
  }

  private showAllAttributes(): void {
    if (summonerRequests.skinGate.mustWait()) return;
    const history = SummonerSkinModule.Ins.getHisToryList();
    if (history.size > 1) showAllGifts(skinGifts(history.keys()));
    else PopMgr.Ins.show(i18n('未获得皮肤'));
  }
}

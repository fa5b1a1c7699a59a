import { attrRows } from '#component/attr/attrRows';
import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { skinRank } from '#component/hero/SkinCard';
import { WayLO } from '#config/table/items';
import { SummonerTitleLO } from '#config/table/player';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { JumpMgr } from '#framework/service/JumpMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import { PopMgr } from '#framework/view/PopMgr';
import { hearHeld } from '#module/bag/hearHeld';
import { titleGifts } from '#rules/growth/summonerGifts';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import type { SummonerTitleEntry } from '../items/SummonerTitleItem';
import { showAllGifts } from '../items/showAllGifts';
import { drawWearButton } from '../items/wearButton';
import { SummonerModuleEventType } from '../SummonerModuleEventType';
import { SummonerSkinState as State } from '../SummonerSkinState';
import { SummonerTitleModule } from '../SummonerTitleModule';
import { SummonerUtils } from '../SummonerUtils';
import { summonerRequests } from '../summonerRequests';

/** Lists all titles, and shows the summoner with the chosen one. */
export class SummonerTitleView extends BasePanel {
  override skinName = 'summoner/prefabs/subViews/summonerTitleView';
  private readonly ui = this.parts({
    heroDynamicModel: HeroDynamicModel,
    content: ScrollerListComponent,
    qualityBg: GameSprite,
    qualityName: Label,
    attrList: ListView,
    indexIcon: GameSprite,
    preBtn: GameButton,
    nextBtn: GameButton,
    wayGroup: Node,
    wayNode: Label,
    jumpNode: GameButton,
    timeNode: Label,
    operateBtn: ColorCostBtnComponent,
    allAttrBtn: GameButton,
  });
  private rows: readonly SummonerTitleLO[] = [];
  private _curChooseIndex = 0;

  override initRunData(): void {
    const { heroDynamicModel, content } = this.ui;
    heroDynamicModel.qualityLevel = SummonerUtils.getSummonerModelQuality();
    heroDynamicModel.model = SummonerUtils.getSummonerSkinPath();
    const titles = SummonerTitleModule.Ins;
    const rows = SummonerTitleLO.store.getValues().map((row) => ({ row, state: titles.stateOf(row.code) }));
    rows.sort((a, b) => a.state - b.state || b.row.color - a.row.color);
    this.rows = rows.map(({ row }) => row);
    this._curChooseIndex = 0;
    content.setData(this.cells());
    this.drawChosen();
  }

  override addEvents(): void {
    const { ui } = this;
    this.onTap(ui.operateBtn, this.onOperate);
    this.onTap(ui.allAttrBtn, this.showAllAttributes);
    this.onTap(ui.preBtn, () => this.choose(this._curChooseIndex - 1));
    this.onTap(ui.nextBtn, () => this.choose(this._curChooseIndex + 1));
    this.onTap(ui.jumpNode, this.onJump);
    this.hear(SummonerTitleModule.Ins, SummonerModuleEventType.SummonerTitleUpdate, this.redraw);
    hearHeld(this, this.redraw);
  }

  private get chosen(): SummonerTitleLO | undefined {
    return this.rows[this._curChooseIndex];
  }

  private cells(): SummonerTitleEntry[] {
    return this.rows.map((row, index) => ({
      index,
      summonerTitleLo: row,
      isChoose: index === this._curChooseIndex,
      itemState: SummonerTitleModule.Ins.stateOf(row.code),
      click: (place) => this.choose(place),
    }));
  }

  private choose(index: number): void {
    if (index === this._curChooseIndex || !this.rows[index]) return;
    this._curChooseIndex = index;
    this.redraw();
  }

  private redraw(): void {
    this.ui.content.setData(this.cells(), { keepPlace: true });
    this.drawChosen();
  }

  private drawChosen(): void {
    const { ui, chosen, _curChooseIndex: index } = this;
    ui.preBtn.node.active = index > 0;
    ui.nextBtn.node.active = index < this.rows.length - 1;
    if (!chosen) return;
    const state = SummonerTitleModule.Ins.stateOf(chosen.code);
    const isOwned = state === State.weared || state === State.actived;
    ui.attrList.setData(attrRows(chosen.attr).map((row) => ({ ...row, toFixed: 2 })));
    ui.qualityBg.source = `kit/tag_${chosen.color}`;
    ui.qualityName.string = skinRank(chosen.color, false);
    ui.indexIcon.source = ResPathUtils.getShuzhiPath(chosen.titleIcon);
    ui.timeNode.string = i18n(isOwned ? '永久' : '尚未拥有');
    ui.wayGroup.active = chosen.jumpModule > 0;
    ui.wayNode.string = WayLO.get(chosen.jumpModule)?.desc ?? '';
    drawWearButton(ui.operateBtn, state, readJson(chosen.costs));
  }

  private onOperate(): void {
    const { chosen } = this;
    if (!chosen) return;
    const state = SummonerTitleModule.Ins.stateOf(chosen.code);
    if (state === State.weared) PopMgr.Ins.show(i18n('已经穿戴'));
    else if (state === State.unActive) EntityDataLoader.Ins.checkEnough(readJson(chosen.costs), true);
    else if (state === State.actived) summonerRequests.putOnTitle(chosen.code);
    else summonerRequests.activateTitle(chosen.code);
  }

  private onJump(): void {
    const feature = WayLO.get(this.chosen?.jumpModule ?? 0)?.moduleId;
    if (feature && !UnlockMgr.Ins.checkPass(feature, true).allow) return;
    this.close();
    if (feature) JumpMgr.Ins.jumpTo(feature);
  }

  private showAllAttributes(): void {
    if (summonerRequests.titleGate.mustWait()) return;
    const { titles } = SummonerTitleModule.Ins;
    if (titles.length) showAllGifts(titleGifts(titles));
    else PopMgr.Ins.show(i18n('当前未获得任何称号'));
  }
}

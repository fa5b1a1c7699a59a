import { BaseItem } from '#component/ui/item/BaseItem';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameSprite } from '#extension/game/GameSprite';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BattleFormationModule } from '#module/formation/BattleFormationModule';
import { HeroModule } from '#module/hero/HeroModule';
import { loaderOf } from '#module/hero/loaderOf';
import { HeroEquipModule } from '#module/heroEquip/HeroEquipModule';
import { Feature } from '#proxy/proto/CommonProto';
import type { Magical_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { i18n } from '#runtime/i18n';
import { baseGifts, lineGifts, type MagicalGift, reformGifts, starGifts, withReform } from '../gifts';
import { drawHead, magicalLoader } from '../items/magicalHead';
import { MagicalModule, MagicalModuleEventType } from '../MagicalModule';
import { magicalRequests } from '../magicalRequests';
import { MagicalTrainPanel } from '../views';

type Magical = Magical_GameDef_S2C;

export interface MagicalDetailData {
  /** One of the player's own artifacts. Only these can be worn and trained, and are redrawn when they change. */
  myMagicalUuid?: string;
  /** Any artifact, also another player's; shown as it is. */
  magicalInfo?: Magical;
  /** Hero that the player chooses the artifact for. */
  heroUuid?: string;
  /** Numbered team in which the artifact is put on and taken off. */
  teamId?: number;
  showGoWearBtn?: boolean;
  justShowSelectBtn?: boolean;
  selectBtnCB?: (record: Magical) => void;
  notShowOperateBtn?: boolean;
  notShowHero?: boolean;
}

const isOpen = () => UnlockMgr.Ins.checkPass(Feature.Magical, true).allow;

/** Details of a magic artifact: its wearer, and what it gives. */
export class MagicalDetailPanel extends BasePanel<MagicalDetailData> {
  override skinName = 'magical/prefabs/magicalDetailView';
  private readonly ui = this.parts({
    magicalItem: BaseItem,
    magicalName: Label,
    magicalQuality: Label,
    magicalDesc: Label,
    heroNode: Node,
    heroIcon: GameSprite,
    basicAttrList: ListView,
    randomAttrGroup: Node,
    randomAttrList: ListView,
    upStarAttrGroup: Node,
    upStarAttrList: ListView,
    transformAttrGroup: Node,
    transformAttrList: ListView,
    transformLevel: Label,
    btnGroup: Node,
    upBtn: CommonButtonComponent,
    wearBtn: CommonButtonComponent,
    goWearBtn: CommonButtonComponent,
    selectBtn: CommonButtonComponent,
  });
  private params: MagicalDetailData = {};
  private record: Magical | undefined;

  override init(): void {
    this.ui.magicalItem.isShowNumLabel = false;
  }

  override updateView(params?: MagicalDetailData): void {
    if (params) this.params = params;
    const { magicalInfo, myMagicalUuid = '' } = this.params;
    this.record = magicalInfo ?? MagicalModule.Ins.getMagical(myMagicalUuid);
    if (!this.record) return;
    this.drawWearer(this.record);
    this.drawGifts(this.record);
    this.drawButtons(this.record);
  }

  override addEvents(): void {
    const { upBtn, wearBtn, goWearBtn, selectBtn } = this.ui;
    this.onTap(upBtn, this.onTrain);
    this.onTap(wearBtn, this.onWear);
    this.onTap(goWearBtn, this.onGoWear);
    this.onTap(selectBtn, this.onSelect);
    this.hear(MagicalModule.Ins, MagicalModuleEventType.MagicalListUpdate, this.onChange);
  }

  private get isOwn(): boolean {
    return Boolean(this.params.myMagicalUuid);
  }

  /** Uuid of the hero that wears the artifact in the numbered team. */
  private get teamWearer(): string {
    const { teamId = 0, myMagicalUuid = '' } = this.params;
    return BattleFormationModule.Ins.getTeamMagical(teamId, myMagicalUuid).heroUuid;
  }

  private onChange(): void {
    if (!this.isOwn) return;
    // The artifact has been spent meanwhile.
    if (!this.params.magicalInfo && !MagicalModule.Ins.getMagical(this.params.myMagicalUuid ?? '')) {
      this.close();
    } else this.updateView();
  }

  private drawWearer(record: Magical): void {
    const { ui, params } = this;
    drawHead(ui, magicalLoader(record.code, record));
    const hero = this.isOwn && !params.notShowHero ? HeroModule.Ins.getHero(record.heroUuid) : undefined;
    ui.heroNode.active = hero !== undefined;
    if (hero) ui.heroIcon.source = loaderOf(hero)?.avatar3 ?? '';
  }

  private drawGifts(record: Magical): void {
    const { ui } = this;
    const fill = (list: ListView, gifts: readonly MagicalGift[], group?: Node) => {
      if (group) group.active = gifts.length > 0;
      list.setData(withReform(record, gifts));
    };
    fill(ui.basicAttrList, baseGifts(record));
    fill(ui.randomAttrList, lineGifts(record), ui.randomAttrGroup);
    fill(ui.upStarAttrList, starGifts(record), ui.upStarAttrGroup);
    fill(ui.transformAttrList, reformGifts(record), ui.transformAttrGroup);
    ui.transformLevel.string = record.reformLevel ? `Lv.${record.reformLevel}` : '';
  }

  private drawButtons({ heroUuid }: Magical): void {
    const { ui, params, isOwn } = this;
    const { teamId, justShowSelectBtn: isChoice = false } = params;
    // Without a hero or team to wear the artifact, the player has to choose a hero first.
    const hasNoWearer = !params.heroUuid && !teamId;
    const goesToWear = (params.showGoWearBtn === true || hasNoWearer) && !heroUuid;
    ui.btnGroup.active = isOwn && !params.notShowOperateBtn;
    ui.selectBtn.node.active = isChoice;
    ui.goWearBtn.node.active = !isChoice && goesToWear;
    ui.wearBtn.node.active = !isChoice && !goesToWear;
    ui.upBtn.node.active = !isChoice && !params.heroUuid && !teamId;
    ui.wearBtn.string = i18n((teamId ? this.teamWearer : heroUuid) ? '卸 下' : '穿 戴');
    const isLit = isOwn && heroUuid !== '' && !teamId && MagicalModule.Ins.isHeroMagicalHaveRed(heroUuid);
    NoticeMgr.Ins.setNoticeImg(ui.upBtn.node, isLit);
  }

  private onTrain(): void {
    const { record } = this;
    if (!record || !this.isOwn || !isOpen()) return;
    UIMgr.Ins.open(MagicalTrainPanel, UILayerType.View, { magicalInfo: record });
    this.close();
  }

  private onWear(): void {
    const { record, params, teamWearer } = this;
    const { myMagicalUuid = '', heroUuid, teamId } = params;
    const teams = BattleFormationModule.Ins;
    const { gate } = teamId ? teams : magicalRequests;
    if (!record || !this.isOwn || !isOpen() || gate.mustWait()) return;
    if (teamId) {
      if (teamWearer) teams.teamHeroChangeMaigcal(teamId, teamWearer);
      else if (heroUuid) teams.teamHeroChangeMaigcal(teamId, heroUuid, myMagicalUuid);
    } else if (record.heroUuid) magicalRequests.putDown(record.uuid, record.heroUuid);
    else if (heroUuid) magicalRequests.putOn(record.uuid, heroUuid);
    this.close();
  }

  private onGoWear(): void {
    if (this.isOwn && isOpen()) HeroEquipModule.Ins.openHeroWithout(MagicalModule.Ins.magicals);
  }

  private onSelect(): void {
    if (this.record) this.params.selectBtnCB?.(this.record);
    this.close();
  }
}

import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { BaseItem } from '#component/ui/item/BaseItem';
import { drawGearHead } from '#component/ui/item/drawGearHead';
import type { Triple } from '#config/column/columns';
import { HeroArtifactLO } from '#config/table/gear';
import { BTN_COLOR } from '#core/constant/ClientEnum';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameSprite } from '#extension/game/GameSprite';
import type { EntityLike } from '#framework/service/entity/EntityTypes';
import { EntityActionType } from '#framework/service/entity/EntityTypes';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { PopMgr } from '#framework/view/PopMgr';
import { BattleFormationModule } from '#module/formation/BattleFormationModule';
import { HeroModule } from '#module/hero/HeroModule';
import { HeroUtils } from '#module/hero/HeroUtils';
import { loaderOf } from '#module/hero/loaderOf';
import { HeroEquipModule } from '#module/heroEquip/HeroEquipModule';
import { Feature } from '#proxy/proto/CommonProto';
import type { HeroArtifact_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { suitsToy, toyStarCosts } from '#rules/growth/toys';
import { i18n } from '#runtime/i18n';
import { HeroArtifactEventType, HeroArtifactModule } from '../HeroArtifactModule';
import { toyRequests } from '../toyRequests';
import { baseAttributes, specialAttributes, toyLoader } from '../toyValues';

type Toy = HeroArtifact_GameDef_S2C;

export interface ToyDetailData {
  toyInfo?: Toy;
  /** Code of a kind of toy, in place of a toy. */
  toyCode?: number;
  isHandBook?: boolean;
  /** The hero who wears the toy, or would put it on. */
  heroUUid?: string;
  /** The numbered team in which the hero wears the toy. */
  teamId?: number;
  /** Code of another player's hero, who wears the toy. */
  otherPlayerHeroCode?: number;
  isShowUpStar?: boolean;
  isUnShowBtn?: boolean;
  isUnShowWear?: boolean;
  /** Opacity of the dark layer behind the panel. */
  blackNum?: number;
  /** For shops: shows a button with `buyCostInfo`, which reports the offer `shopID`. */
  isShowBuyBtn?: boolean;
  buyCostInfo?: EntityLike;
  shopID?: number;
}

const DEFAULT_DARKNESS = 0.75;
const MISSING_COLOR = '#e04a4a';
const TEXT_COLOR = '#5a3b23';

/** Details of a toy: its attributes, its wearer, and the price of its next star. */
export class ToyDetailView extends BasePanel<ToyDetailData> {
  override skinName = 'heroArtifact/prefabs/toyDetailView';
  private readonly ui = this.parts({
    toyItem: BaseItem,
    toyName: Label,
    toyQuality: Label,
    toyDesc: Label,
    heroNode: Node,
    heroIcon: GameSprite,
    attrList: ListView,
    ownAttrGroup: Node,
    ownAttrList: ListView,
    fan: Label,
    starGroup: Node,
    costItem: BaseItem,
    costNum: Label,
    starBtn: CommonButtonComponent,
    btnGroup: Node,
    wearBtn: CommonButtonComponent,
    buyBtn: ColorCostBtnComponent,
  });
  private params: ToyDetailData = {};
  private toy: Toy | undefined;

  override init(): void {
    this.ui.toyItem.isShowNumLabel = false;
    this.ui.costItem.isShowNumLabel = false;
    // A tap shows the ways to get the toy, not this panel again.
    this.ui.costItem.actionType = EntityActionType.Detial_User;
  }

  override initRunData(params: ToyDetailData): void {
    this.darkAlpha = params.blackNum ?? DEFAULT_DARKNESS;
    this.params = params;
    this.toy = params.toyInfo;
    this.draw();
  }

  override addEvents(): void {
    const { starBtn, wearBtn, buyBtn } = this.ui;
    this.onTap(starBtn, this.onStar);
    this.onTap(wearBtn, this.onWear);
    this.onTap(buyBtn, this.onBuy);
    this.hear(HeroArtifactModule.Ins, HeroArtifactEventType.ArtifactListUpdate, this.onChange);
  }

  private get code(): number {
    return this.toy?.code ?? this.params.toyCode ?? 0;
  }

  /** Whether the player owns the toy and can change it. */
  private get isOwn(): boolean {
    const { isUnShowBtn, otherPlayerHeroCode } = this.params;
    return this.toy !== undefined && !isUnShowBtn && !otherPlayerHeroCode;
  }

  private onChange(): void {
    const { toy } = this;
    if (!toy || !this.isOwn) return;
    const toys = HeroArtifactModule.Ins;
    // A toy can get another uuid with a new star.
    this.toy = toys.getArtifact(toy.uuid) ?? toys.getToyUpStarReallyInfo(toy);
    if (this.toy) this.draw();
    else this.close();
  }

  private draw(): void {
    const { ui, code, toy, params } = this;
    const costs = this.isOwn && params.isShowUpStar ? toyStarCosts(code) : undefined;
    drawGearHead(toyLoader(code, toy), ui.toyItem, ui.toyName, ui.toyQuality, ui.toyDesc);
    const wearer = (params.teamId ? params.heroUUid : toy?.heroUuid) ?? '';
    const hero = this.isOwn ? HeroModule.Ins.getHero(wearer) : undefined;
    ui.heroNode.active = hero !== undefined;
    if (hero) ui.heroIcon.source = loaderOf(hero)?.avatar3 ?? '';
    ui.attrList.setData(baseAttributes(code, costs !== undefined, toy?.level));
    this.drawSpecialAttributes(hero?.code ?? params.otherPlayerHeroCode ?? 0, costs !== undefined);
    ui.starGroup.active = costs !== undefined;
    if (costs?.length) this.drawPrice(costs[0]);
    this.drawButtons();
  }

  /** Shows the attributes for one kind of hero, faded if the wearer is of another kind. */
  private drawSpecialAttributes(hero: number, hasNext: boolean): void {
    const { ui, code } = this;
    const attributes = specialAttributes(code, hasNext, this.toy?.level);
    const kind = HeroArtifactLO.get(code)?.exType ?? 0;
    ui.ownAttrGroup.active = attributes.length > 0;
    ui.ownAttrList.setData(attributes);
    ui.ownAttrList.node.opacity = hero && !suitsToy(code, hero) ? 130 : 255;
    const fan = HeroUtils.getHeroAvatar(HeroUtils.getMaxStarHeroCfgBySubType(kind)?.code ?? 0);
    ui.fan.string = fan ? i18n`仅对${fan.name}有效` : '';
  }

  private drawPrice(price: Triple): void {
    const [, code, num] = price;
    const { costItem, costNum, starBtn } = this.ui;
    const toys = HeroArtifactModule.Ins;
    const isReady = toys.isArtifactCanUpStar(this.toy);
    const spare = toys.getSpareNum(code, this.toy);
    costItem.data = price;
    costNum.string = `${spare}/${num}`;
    costNum.node.color = spare < num ? MISSING_COLOR : TEXT_COLOR;
    starBtn.color = isReady ? BTN_COLOR.YELLOW : BTN_COLOR.GRAY;
    NoticeMgr.Ins.setNoticeImg(starBtn.node, isReady);
  }

  private drawButtons(): void {
    const { ui, params, toy } = this;
    const isOn = Boolean(params.teamId || toy?.heroUuid);
    const mayWear = this.isOwn && !params.isUnShowWear;
    ui.wearBtn.node.active = mayWear;
    ui.wearBtn.string = i18n(isOn ? '卸 下' : params.heroUUid ? '穿 戴' : '去佩戴');
    ui.buyBtn.node.active = params.isShowBuyBtn === true;
    if (params.isShowBuyBtn) ui.buyBtn.cost = params.buyCostInfo;
    ui.btnGroup.active = mayWear || params.isShowBuyBtn === true;
  }

  private onStar(): void {
    const { toy } = this;
    if (!toy) return;
    if (!HeroArtifactModule.Ins.isArtifactCanUpStar(toy)) PopMgr.Ins.show(i18n('同名玩具不足'));
    else toyRequests.raiseStar(toy, (failure) => failure || PopMgr.Ins.show(i18n('升星成功')));
  }

  private onWear(): void {
    const { toy } = this;
    const { heroUUid = '', teamId } = this.params;
    const { gate } = teamId ? BattleFormationModule.Ins : toyRequests;
    if (!toy || !UnlockMgr.Ins.checkPass(Feature.HeroArtifact, true).allow || gate.mustWait()) return;
    this.close();
    if (teamId) BattleFormationModule.Ins.teamHeroChangeArtifact(teamId, heroUUid);
    else if (toy.heroUuid) toyRequests.putDown(toy, toy.heroUuid);
    else if (heroUUid) toyRequests.putOn(toy, heroUUid);
    else HeroEquipModule.Ins.openHeroWithout(HeroArtifactModule.Ins.toys);
  }

  private onBuy(): void {
    const { shopID = 0 } = this.params;
    this.close();
    HeroArtifactModule.Ins.dispatchEvent(HeroArtifactEventType.BuyToyInActView122, shopID);
  }
}

import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { BaseItem } from '#component/ui/item/BaseItem';
import { drawGearHead } from '#component/ui/item/drawGearHead';
import { HeroArtifactLO } from '#config/table/gear';
import { BTN_COLOR } from '#core/constant/ClientEnum';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { BtnEventType } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import type { EntityRecord } from '#framework/service/entity/EntityTypes';
import { EntityActionType } from '#framework/service/entity/EntityTypes';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { PopMgr } from '#framework/view/PopMgr';
import { CommonModule } from '#module/common/CommonModule';
import { BattleFormationModule } from '#module/formation/BattleFormationModule';
import { HeroModule } from '#module/hero/HeroModule';
import { HeroUtils } from '#module/hero/HeroUtils';
import { loaderOf } from '#module/hero/loaderOf';
import { Feature } from '#proxy/proto/CommonProto';
import type { HeroArtifact_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { suitsToy, toyStarCosts } from '#rules/growth/toys';
import { i18n } from '#runtime/i18n';
import { HeroArtifactEventType, HeroArtifactModule } from '../HeroArtifactModule';
import { toyRequests } from '../toyRequests';
import { baseGifts, ownGifts, toyLoader } from '../toyValues';

type Toy = HeroArtifact_GameDef_S2C;

export interface ToyDetailData {
  toyInfo?: Toy;
  /** Only a kind of toy, without a toy. */
  toyCode?: number;
  isHandBook?: boolean;
  /** The hero it is about. */
  heroUUid?: string;
  /** A numbered team, in which it is taken off. */
  teamId?: number;
  /** The hero of another player who has it. */
  otherPlayerHeroCode?: number;
  isShowUpStar?: boolean;
  isUnShowBtn?: boolean;
  isUnShowWear?: boolean;
  /** How dark all else is. */
  blackNum?: number;
  /** As a shop shows it: the price, and the offer that whoever sells it hears of. */
  isShowBuyBtn?: boolean;
  buyCostInfo?: EntityRecord;
  shopID?: number;
}

const [DARK, LACK, INK] = [0.75, '#e04a4a', '#5a3b23'];

/** A toy: what it gives, who has it, and what its next star takes. */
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

  override init(root: Node, standsAlone?: boolean): void {
    super.init(root, standsAlone);
    this.ui.toyItem.isShowNumLabel = false;
    this.ui.costItem.isShowNumLabel = false;
    // Its ways, not the toy's own page over this one.
    this.ui.costItem.actionType = EntityActionType.Detial_User;
  }

  override initRunData(params: ToyDetailData): void {
    this.darkAlpha = params.blackNum ?? DARK;
    this.params = params;
    this.toy = params.toyInfo;
    this.draw();
  }

  override addEvents(): void {
    const { starBtn, wearBtn, buyBtn } = this.ui;
    this.hear(starBtn, BtnEventType.OnTouchTap, this.onStar);
    this.hear(wearBtn, BtnEventType.OnTouchTap, this.onWear);
    this.hear(buyBtn, BtnEventType.OnTouchTap, this.onBuy);
    this.hear(HeroArtifactModule.Ins, HeroArtifactEventType.ArtifactListUpdate, this.onChange);
  }

  private get code(): number {
    return this.toy?.code ?? this.params.toyCode ?? 0;
  }

  /** Only the player's own can be changed. */
  private get isOwn(): boolean {
    const { isUnShowBtn, otherPlayerHeroCode } = this.params;
    return this.toy !== undefined && !isUnShowBtn && !otherPlayerHeroCode;
  }

  private onChange(): void {
    const { toy } = this;
    if (!toy || !this.isOwn) return;
    const toys = HeroArtifactModule.Ins;
    // With its star it may have got another name.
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
    ui.attrList.replaceAll(baseGifts(code, costs !== undefined, toy?.level));
    this.drawOwnGifts(hero?.code ?? params.otherPlayerHeroCode ?? 0, costs !== undefined);
    ui.starGroup.active = costs !== undefined;
    if (costs?.length) this.drawPrice(costs[0]);
    this.drawButtons();
  }

  /** Who isn't meant gets nothing of it. */
  private drawOwnGifts(hero: number, hasNext: boolean): void {
    const { ui, code } = this;
    const gifts = ownGifts(code, hasNext, this.toy?.level);
    const kind = HeroArtifactLO.get(code)?.exType ?? 0;
    ui.ownAttrGroup.active = gifts.length > 0;
    ui.ownAttrList.replaceAll(gifts);
    ui.ownAttrList.node.opacity = hero && !suitsToy(code, hero) ? 130 : 255;
    const fan = HeroUtils.getHeroAvatar(HeroUtils.getMaxStarHeroCfgBySubType(kind)?.code ?? 0);
    ui.fan.string = fan ? i18n`仅对${fan.name}有效` : '';
  }

  private drawPrice([type, code, num]: readonly [number, number, number]): void {
    const { costItem, costNum, starBtn } = this.ui;
    const toys = HeroArtifactModule.Ins;
    const isReady = toys.isArtifactCanUpStar(this.toy);
    const spare = toys.getSpareNum(code, this.toy);
    costItem.data = { type, code, num };
    costNum.string = `${spare}/${num}`;
    costNum.node.color = spare < num ? LACK : INK;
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
    if (!toy || !UnlockMgr.Ins.checkPass(Feature.HeroArtifact, true).allow) return;
    if (!teamId && toyRequests.isBusy) return;
    this.close();
    if (teamId) BattleFormationModule.Ins.teamHeroChangeArtifact(teamId, heroUUid);
    else if (toy.heroUuid) toyRequests.putDown(toy, toy.heroUuid);
    else if (heroUUid) toyRequests.putOn(toy, heroUUid);
    else this.goWear();
  }

  /** To the equipment of the first in the team who has none. */
  private goWear(): void {
    const team = HeroModule.Ins.teamHeroes;
    const { uuid = '' } =
      team.find((hero) => !HeroArtifactModule.Ins.getHeroArtifact(hero.uuid)) ?? team[0] ?? {};
    CommonModule.Ins.switchMainState(Feature.Equip, true, { heroUuid: uuid });
  }

  private onBuy(): void {
    const { shopID = 0 } = this.params;
    this.close();
    HeroArtifactModule.Ins.dispatchEvent(HeroArtifactEventType.BuyToyInActView122, shopID);
  }
}

import type { Node } from '#engine/scene/Node';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { ListView } from '#framework/view/list/ListView';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import { UIEventType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonModule } from '#module/common/CommonModule';
import { CommonModuleEventType } from '#module/common/CommonModuleEventType';
import { CommonRewardView } from '#module/common/views';
import { giftChain } from '#rules/activities/timedGifts';
import { GiftPanel, type SoldGift } from './GiftPanel';

const GUEST = 41000101;

/**
 * Thank-You Packs that follow one another. The panel makes room for what one has brought, and comes back with the next.
 */
export class ActView2 extends GiftPanel<SoldGift> {
  override skinName = 'activity/prefabs/views/ActView2';
  private readonly ui = this.parts({
    heroDynamicModel: HeroDynamicModel,
    rewardList: ListView,
    buyBtn: CommonButtonComponent,
  });
  /** Something was ordered: the next rewards are likely to be its own. */
  private hasOrdered = false;
  private isAside = false;

  protected override get face() {
    return { rewards: this.ui.rewardList, buy: this.ui.buyBtn };
  }

  override init(root: Node, standsAlone?: boolean): void {
    super.init(root, standsAlone);
    this.ui.heroDynamicModel.code = GUEST;
  }

  protected override getGifts(): SoldGift[] | undefined {
    const part = this.act.read(giftChain);
    const next = part?.config.find(({ code }) => !part.data.targeted.some((taken) => taken.code === code));
    return part && (next ? [{ id: next.code, goods: next.goods, rewards: next.gifts }] : []);
  }

  override addEvents(): void {
    super.addEvents();
    this.hear(UIMgr.Ins, UIEventType.Open, (name) => {
      if (this.hasOrdered && name === CommonRewardView.name) this.stepAside();
    });
    this.hear(CommonModule.Ins, CommonModuleEventType.CloseCommonRewardView, this.comeBack);
  }

  override removeEvents(): void {
    super.removeEvents();
    this.hasOrdered = false;
    this.isAside = false;
  }

  protected override onBuy(): void {
    super.onBuy();
    this.hasOrdered = true;
  }

  private stepAside(): void {
    this.isAside = true;
    this.playCloseAnimation(() => this.hide());
  }

  private comeBack(): void {
    this.hasOrdered = false;
    if (!this.isAside) return;
    this.isAside = false;
    this.show();
    this.playOpenAnimation();
  }
}

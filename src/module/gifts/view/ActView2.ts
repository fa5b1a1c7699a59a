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

const SHOWN_HERO = 41000101;

/**
 * Thank-You Packs, which are sold one after another. The panel hides while the gains of one show, and comes back with
 * the next.
 */
export class ActView2 extends GiftPanel<SoldGift> {
  override skinName = 'activity/prefabs/views/ActView2';
  private readonly ui = this.parts({
    heroDynamicModel: HeroDynamicModel,
    rewardList: ListView,
    buyBtn: CommonButtonComponent,
  });
  /** A pack was ordered, so the next gains to show are probably from it. */
  private hasOrdered = false;
  private isHiddenForGains = false;

  protected override get giftParts() {
    return { rewards: this.ui.rewardList, buy: this.ui.buyBtn };
  }

  override init(): void {
    this.ui.heroDynamicModel.code = SHOWN_HERO;
  }

  protected override getGifts(): SoldGift[] | undefined {
    const part = this.act.read(giftChain);
    const next = part?.config.find(({ code }) => !part.data.targeted.some((taken) => taken.code === code));
    return part && (next ? [{ id: next.code, goods: next.goods, rewards: next.gifts }] : []);
  }

  override addEvents(): void {
    super.addEvents();
    this.hear(UIMgr.Ins, UIEventType.Open, (name) => {
      if (this.hasOrdered && name === CommonRewardView.name) this.hideForGains();
    });
    this.hear(CommonModule.Ins, CommonModuleEventType.CloseCommonRewardView, this.showAgain);
  }

  override removeEvents(): void {
    super.removeEvents();
    this.hasOrdered = false;
    this.isHiddenForGains = false;
  }

  protected override onBuy(): void {
    super.onBuy();
    this.hasOrdered = true;
  }

  private hideForGains(): void {
    this.isHiddenForGains = true;
    this.playCloseAnimation(() => this.hide());
  }

  private showAgain(): void {
    this.hasOrdered = false;
    if (!this.isHiddenForGains) return;
    this.isHiddenForGains = false;
    this.show();
    this.playOpenAnimation();
  }
}

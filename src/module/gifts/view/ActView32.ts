import { TimerManager } from '#core/utils/time/TimerManager';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { ListView } from '#framework/view/list/ListView';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { luckyEnds, luckyGift } from '#rules/activities/timedGifts';
import { i18n } from '#runtime/i18n';
import { GiftPanel, type SoldGift } from './GiftPanel';

/** Lucky Pack: one gift at a bargain price, for some days. */
export class ActView32 extends GiftPanel<SoldGift> {
  override skinName = 'activity/prefabs/views/ActView32';
  private readonly ui = this.parts({
    rewardList: ListView,
    buyBtn: CommonButtonComponent,
    timeTxt: Label,
    price_1: Label,
  });

  override initRunData(): void {
    this.code = ActivityType.NoRechargeGift;
  }

  protected override get giftParts() {
    return { rewards: this.ui.rewardList, buy: this.ui.buyBtn, time: this.ui.timeTxt };
  }

  protected override getGifts(): SoldGift[] | undefined {
    const part = this.act.read(luckyGift);
    if (!part) return undefined;
    const { code: id, goods, gifts: rewards } = part.config.pack;
    const [endDt] = luckyEnds(part.data, TimerManager.getServerTime());
    return goods && endDt ? [{ id, goods, rewards, endDt }] : [];
  }

  protected override drawGift({ goods }: SoldGift): void {
    const price = this.act.priceOf(goods);
    this.ui.price_1.string = price === undefined ? '' : i18n('超值${0}元', price);
  }
}

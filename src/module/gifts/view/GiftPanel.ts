import type { TabItemData } from '#component/ui/tabbar/TabBarItemComponent';
import type { Triple } from '#config/column/columns';
import { TimerManager } from '#core/utils/time/TimerManager';
import type { Label } from '#engine/text/Label';
import type { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import type { GameButton } from '#extension/game/GameButton';
import type { ListView } from '#framework/view/list/ListView';
import type { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { ActivityBasePanel } from '#module/activity/base/ActivityBasePanel';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { i18n } from '#runtime/i18n';
import { buyGift, priceWords } from '../selling';

/** A gift for sale on a `GiftPanel`. */
export interface SoldGift {
  /** Identifies the gift in an order. */
  readonly id: number | string;
  readonly goods: number;
  readonly rewards: readonly Triple[];
  /** End of the offer in server seconds. Missing if the gift has no end of its own. */
  readonly endDt?: number;
}

/** UI parts of a gift panel, which have other names in each panel. */
export interface GiftParts {
  readonly rewards: ListView;
  readonly buy: CommonButtonComponent;
  readonly time?: Label;
  /** For panels with several gifts: a mark for each, and buttons to the previous and to the next one. */
  readonly marks?: TabBarComponent<TabItemData>;
  readonly left?: GameButton;
  readonly right?: GameButton;
}

/** Base of a panel that sells gifts and shows one at a time, with price and time left. It closes if there is none. */
export abstract class GiftPanel<
  G extends SoldGift,
  D extends ActivityOpenData = ActivityOpenData,
> extends ActivityBasePanel<D> {
  protected gifts: readonly G[] = [];
  /** The gift that shows. It stays selected while it can be bought. */
  protected chosen: G['id'] | undefined;
  /** Whether the first gift follows after the last one. */
  protected readonly goesRound: boolean = false;
  /** Whether a tap on a mark shows its gift. */
  protected readonly choosesByMark: boolean = false;
  /** Whether an order names the gift's content. */
  protected readonly tellsReward: boolean = true;

  protected abstract get giftParts(): GiftParts;

  /** Returns the gifts for sale; undefined until the records have arrived. */
  protected abstract getGifts(): readonly G[] | undefined;

  /** Override to draw what only this panel shows of a gift. */
  protected drawGift(_gift: G): void {}

  protected timeWords(left: number): string {
    return TimerManager.getFormatBySecond2(left);
  }

  /** Called when the time of the shown gift is over. */
  protected onTimeUp(): void {
    this.updateView();
    if (!this.gifts.length) PopMgr.Ins.show(i18n('活动已结束'));
  }

  override updateView(params?: D): void {
    super.updateView(params);
    const gifts = this.getGifts();
    if (!gifts) return;
    this.gifts = gifts;
    if (gifts.length) this.showGift(Math.max(0, this.index));
    else this.end();
  }

  /** Called when no gift is left for sale. */
  protected end(): void {
    this.close();
  }

  override addEvents(): void {
    super.addEvents();
    const { buy, left, right, marks } = this.giftParts;
    this.onTap(buy, this.onBuy);
    if (marks) marks.onItemSelectCallback = (index) => this.showGift(index);
    if (left) this.onTap(left, () => this.step(-1));
    if (right) this.onTap(right, () => this.step(1));
  }

  protected get index(): number {
    return this.gifts.findIndex(({ id }) => id === this.chosen);
  }

  protected onBuy(): void {
    const gift = this.gifts[this.index];
    const isForSale = this.getGifts()?.some(({ id }) => id === gift?.id);
    if (gift && isForSale)
      buyGift(this.act, gift.goods, gift.id, this.tellsReward ? gift.rewards : undefined);
    else if (isForSale === false) PopMgr.Ins.show(i18n('已购买'));
  }

  private step(direction: 1 | -1): void {
    const { length } = this.gifts;
    this.showGift((this.index + direction + length) % length);
  }

  private showGift(index: number): void {
    const gift = this.gifts[index];
    if (!gift) return;
    this.chosen = gift.id;
    const { rewards, buy } = this.giftParts;
    rewards.setData(gift.rewards);
    buy.string = priceWords(this.act, gift.goods);
    this.drawNavigation(index);
    this.drawGift(gift);
    this.drawTime(gift);
  }

  private drawNavigation(index: number): void {
    const { marks, left, right } = this.giftParts;
    const last = this.gifts.length - 1;
    if (marks) {
      marks.node.active = last > 0;
      marks.currentIndex = index;
      marks.setData(this.gifts.map((_, place) => ({ index: place, notAllowTap: !this.choosesByMark })));
    }
    if (left) left.node.active = last > 0 && (this.goesRound || index > 0);
    if (right) right.node.active = last > 0 && (this.goesRound || index < last);
  }

  private drawTime({ endDt }: G): void {
    const { time } = this.giftParts;
    if (!time || endDt === undefined) return;
    const tell = (left: number) => {
      time.string = this.timeWords(Math.max(0, left));
      if (left > 0) return;
      this.stopTimer();
      this.onTimeUp();
    };
    this.act.countDown(tell, endDt);
  }
}

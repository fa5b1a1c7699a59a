import type { TabItemData } from '#component/ui/tabbar/TabBarItemComponent';
import { GeneralConfig } from '#core/constant/GeneralConfig';
import { TimerManager } from '#core/utils/time/TimerManager';
import type { Label } from '#engine/text/Label';
import type { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { BtnEventType, type GameButton } from '#extension/game/GameButton';
import type { EntityTriple } from '#framework/service/entity/EntityTypes';
import type { ListView } from '#framework/view/list/ListView';
import type { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { ActivityBasePanel } from '#module/activity/base/ActivityBasePanel';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { RechargeModule, RechargeModuleEventType } from '#module/recharge/RechargeModule';
import { i18n } from '#runtime/i18n';
import { buyGift, priceWords } from '../selling';

/** A gift as a panel sells it. */
export interface SoldGift {
  /** Names it in an order. */
  readonly id: number | string;
  readonly goods: number;
  readonly rewards: readonly EntityTriple[];
  /** Of its own, in server seconds. Nothing: it waits. */
  readonly endDt?: number;
}

/** The parts that all of these panels have, whatever theirs are called. */
export interface GiftParts {
  readonly rewards: ListView;
  readonly buy: CommonButtonComponent;
  readonly time?: Label;
  /** Where several can be bought: a mark for each, and the way to its neighbours. */
  readonly marks?: TabBarComponent<TabItemData>;
  readonly left?: GameButton;
  readonly right?: GameButton;
}

/** A panel that sells gifts, one at a time: what it brings, its price, and how long it stays. Without any it closes. */
export abstract class GiftPanel<
  G extends SoldGift,
  D extends ActivityOpenData = ActivityOpenData,
> extends ActivityBasePanel<D> {
  protected gifts: readonly G[] = [];
  /** The one that shows; it stays while it can be bought. */
  protected chosen: G['id'] | undefined;
  /** From the last one on to the first. */
  protected readonly goesRound: boolean = false;
  /** Whether a tap on a mark shows its gift. */
  protected readonly choosesByMark: boolean = false;
  /** Whether an order says what the gift brings. */
  protected readonly tellsReward: boolean = true;

  protected abstract get face(): GiftParts;

  /** Those that the player can buy now. Nothing: its records haven't come, as at the beginning of a day. */
  protected abstract getGifts(): readonly G[] | undefined;

  /** What else is said of one. */
  protected drawGift(_gift: G): void {}

  protected timeWords(left: number): string {
    return TimerManager.getFormatBySecond2(left);
  }

  /** The time of the one that shows is over. */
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
    else this.close();
  }

  override addEvents(): void {
    super.addEvents();
    const { buy, left, right, marks } = this.face;
    this.hear(buy, BtnEventType.OnTouchTap, this.onBuy);
    if (marks) marks.onItemSelectCallback = (index) => this.showGift(index);
    if (left) this.hear(left, BtnEventType.OnTouchTap, () => this.step(-1));
    if (right) this.hear(right, BtnEventType.OnTouchTap, () => this.step(1));
    this.hear(RechargeModule.Ins, RechargeModuleEventType.GoodListUpdated, () => this.updateView());
  }

  protected get index(): number {
    return this.gifts.findIndex(({ id }) => id === this.chosen);
  }

  protected onBuy(): void {
    const gift = this.gifts[this.index];
    const isThere = this.getGifts()?.some(({ id }) => id === gift?.id);
    if (gift && isThere) buyGift(this.act, gift.goods, gift.id, this.tellsReward ? gift.rewards : undefined);
    else if (isThere === false) PopMgr.Ins.show(i18n('已购买'));
  }

  private step(way: 1 | -1): void {
    const { length } = this.gifts;
    this.showGift((this.index + way + length) % length);
  }

  private showGift(index: number): void {
    const gift = this.gifts[index];
    if (!gift) return;
    this.chosen = gift.id;
    const { rewards, buy } = this.face;
    rewards.dataProvider = GeneralConfig.convertRewardList(gift.rewards);
    buy.string = priceWords(this.act, gift.goods);
    this.drawWay(index);
    this.drawGift(gift);
    this.drawTime(gift);
  }

  private drawWay(index: number): void {
    const { marks, left, right } = this.face;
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
    const { time } = this.face;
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

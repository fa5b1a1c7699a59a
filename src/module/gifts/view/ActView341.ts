import { withoutNumbers } from '#component/ui/item/withoutNumbers';
import { COLOR_2_FONT_COLOR } from '#core/constant/display';
import { BTN_COLOR } from '#core/constant/gameCodes';
import { ServerDate } from '#core/utils/time/ServerDate';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameRichText } from '#extension/game/GameRichText';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { ListView } from '#framework/view/list/ListView';
import { PopMgr } from '#framework/view/PopMgr';
import { UIEventType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { ActivityBasePanel } from '#module/activity/base/ActivityBasePanel';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { CommonRewardView } from '#module/common/views';
import { type DayDeal, dayDeals, dealState } from '#rules/activities/dayDeals';
import { i18n } from '#runtime/i18n';
import { MathUtils } from '#runtime/MathUtils';
import type { DealDay } from '../items/ActView341Component';
import { buyGift, priceWords } from '../selling';

/** Days whose gifts are named at the top of the panel. */
const SPECIAL_DAYS = [3, 7];

/** For days that can't be bought: text of the button, and the message after a tap on it. */
const closed = {
  locked: { label: '未解锁', message: '购买前一礼包后方可解锁' },
  early: { label: '未开启', message: '未到礼包开启天数，请耐心等候' },
  bought: { label: '已购买', message: '已购买' },
} as const;
const notes = { locked: '购买前一礼包解锁', early: '当前礼包未到开启天数' } as const;

/** Deals: one gift for sale on each day of a week. */
export class ActView341 extends ActivityBasePanel {
  override skinName = 'activity/prefabs/views/ActView341';
  private readonly ui = this.parts({
    lb_tips: GameRichText,
    giftList: ListView,
    lb_day: Label,
    rewardList: ListView,
    oldPrice: Node,
    lb_oldPrice: Label,
    lb_note: Label,
    buyBtn: CommonButtonComponent,
    lb_time: Label,
  });
  private day = 0;
  private hasOrdered = false;

  override initRunData(): void {
    this.day = 0;
  }

  override updateView(params?: ActivityOpenData): void {
    super.updateView(params);
    const { deals } = this;
    if (!deals.length) return;
    this.day ||= Math.max(1, deals.findIndex((deal) => this.stateOf(deal) !== 'bought') + 1);
    const [first, last] = SPECIAL_DAYS.map((day) => this.tipOf(day));
    this.ui.lb_tips.string = `<outline color=#000000 width=3>${i18n('${0}，\n${1}', first, last)}</outline>`;
    this.drawDays();
    this.drawDeal();
    this.decorateTimer(this.ui.lb_time);
  }

  override addEvents(): void {
    super.addEvents();
    this.onTap(this.ui.buyBtn, this.onBuy);
    this.hear(UIMgr.Ins, UIEventType.Open, (name) => {
      if (name === CommonRewardView.name && this.hasOrdered && this.isDone) this.close();
    });
  }

  override removeEvents(): void {
    super.removeEvents();
    this.hasOrdered = false;
  }

  private get deals(): readonly DayDeal[] {
    return this.act.read(dayDeals)?.config ?? [];
  }

  /** Whether all gifts are bought, or only the selected one is left, whose purchase may not have arrived yet. */
  private get isDone(): boolean {
    const left = this.deals.filter((deal) => this.stateOf(deal) !== 'bought');
    return left.length === 0 || (left.length === 1 && left[0] === this.deals[this.day - 1]);
  }

  private stateOf(deal: DayDeal) {
    const targeted = this.act.read(dayDeals)?.data.targeted ?? [];
    const first = ServerDate.of(this.info?.startDt ?? 0).at([0]);
    const day = Math.floor((new ServerDate().time - first) / 86_400) + 1;
    return dealState(deal, targeted, day);
  }

  private tipOf(day: number): string {
    const [[type = 0, code = 0] = []] = this.deals[day - 1]?.gifts ?? [];
    const thing = EntityDataLoader.Ins.getDataLoaderByTypeCode(type, code);
    if (!thing) return '';
    const name = i18n(`第${MathUtils.formatNumToCharacter(day)}日`);
    return i18n('${0}送<color=${1}>${2}</c>', name, COLOR_2_FONT_COLOR[thing.color], thing.name);
  }

  private drawDays(): void {
    this.ui.giftList.setData(
      this.deals.map((deal, place): DealDay => {
        const day = place + 1;
        return {
          day,
          isSpecial: SPECIAL_DAYS.includes(day),
          thing: deal.gifts[0],
          state: this.stateOf(deal),
          isChosen: day === this.day,
          onItemClick: (tapped) => this.choose(tapped),
        };
      }),
    );
  }

  private choose(day: number): void {
    if (day === this.day) return;
    this.day = day;
    this.drawDays();
    this.drawDeal();
  }

  private drawDeal(): void {
    const deal = this.deals[this.day - 1];
    if (!deal) return;
    const { ui } = this;
    const { goods, gifts, oldPrice } = deal;
    const state = this.stateOf(deal);
    const isOpen = state === 'open';
    ui.lb_day.string = i18n('第${0}日特惠', this.day);
    ui.rewardList.setData(state === 'bought' ? withoutNumbers(gifts) : gifts);
    ui.oldPrice.active = isOpen;
    ui.lb_oldPrice.string = i18n('原价：${0}元@was', oldPrice);
    ui.lb_note.string = state === 'locked' || state === 'early' ? i18n(notes[state]) : '';
    ui.buyBtn.string = isOpen ? priceWords(this.act, goods) : i18n(closed[state].label);
    ui.buyBtn.color = isOpen ? BTN_COLOR.YELLOW : BTN_COLOR.GRAY;
  }

  private onBuy(): void {
    const deal = this.deals[this.day - 1];
    if (!deal) return;
    const state = this.stateOf(deal);
    if (state !== 'open') PopMgr.Ins.show(i18n(closed[state].message));
    else if (buyGift(this.act, deal.goods, deal.code, deal.gifts)) this.hasOrdered = true;
  }
}

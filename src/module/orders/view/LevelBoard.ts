import { BTN_COLOR } from '#core/constant/gameCodes';
import { TimerManager } from '#core/utils/time/TimerManager';
import type { Node } from '#engine/scene/Node';
import type { Label } from '#engine/text/Label';
import type { ProgressBar } from '#engine/ui/ProgressBar';
import type { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import type { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { ActivityModule } from '#module/activity/ActivityModule';
import type { ScreenAct } from '#module/activity/base/ScreenAct';
import { currentOrder, type LevelOrder, levelOrder, levelSteps } from '#rules/activities/warOrders';
import { clock } from '#runtime/Clock';
import { i18n } from '#runtime/i18n';
import { isReady, type OrderRow, orderRows, targetOf } from '../orderRows';

const DAY = 86400;
const SCROLL_TIME = 0.4;

/** The parts that both screens have. */
interface Parts {
  lb_time: Label;
  list_rewards: ScrollerListComponent;
  btn_buy: CommonButtonComponent;
  allProgressNum: Label;
  bonus_points_pro_bar: ProgressBar;
  lb_use: Label;
  mult_lb: Label;
  buyWords: Node;
}

/** Claims all that is ready on both sides, as any row's button does. */
export function claimOrder(act: ScreenAct, row: OrderRow, key: 'level' | 'hangUpCode' | 'code'): void {
  if (isReady(row)) act.claim({ orderCode: row.ext.orderCode, [key]: 0 });
  else PopMgr.Ins.show(i18n('已领取'));
}

/** Draws an order whose levels follow from experience: where the player stands, its steps, and what is for sale. */
export class LevelBoard {
  /** The order that this opening shows; 0: none yet. */
  private orderCode = 0;
  rows: readonly OrderRow[] = [];

  constructor(
    private readonly ui: Parts,
    private readonly act: ScreenAct,
    /** It is over, or another order has taken its place. */
    private readonly end: () => void,
  ) {}

  begin(): void {
    this.orderCode = 0;
    this.rows = [];
  }

  /** Whether there is anything to draw. */
  draw(): boolean {
    const part = this.act.read(levelOrder);
    if (!part) return false;
    const { config, data } = part;
    const order = currentOrder(config, data.orderCode);
    const orderCode = data.orderCode || 1;
    if ((this.orderCode && this.orderCode !== orderCode) || !ActivityModule.Ins.isOpen(this.act.code)) {
      clock.defer(this.end);
      return true;
    }
    this.orderCode = orderCode;
    this.drawLevel(order, data);
    this.drawButton(order, data);
    const steps = levelSteps(order, data);
    this.rows = orderRows(this.act.code, steps, data, (row) => claimOrder(this.act, row, 'level'));
    this.ui.list_rewards.replaceAll(this.rows);
    const target = targetOf(this.rows);
    if (target >= 0) this.ui.list_rewards.scrollToIndex(target, SCROLL_TIME);
    this.act.countDown((left) => {
      if (left <= 0) clock.defer(this.end);
      this.ui.lb_time.string = TimerManager.getFormatBySecond3(left);
      // Those who have the other side can buy levels, from some day on.
      const days = Math.floor((TimerManager.getServerTime() - data.triggerDt) / DAY);
      this.ui.btn_buy.node.active = !data.isPurchase || days >= (order?.wait ?? 0) - 1;
    });
    return true;
  }

  /** Where the unlock button leads: to more levels, or to the other side. */
  onBuy(open: { levels(): void; order(): void }): void {
    const part = this.act.read(levelOrder);
    if (!part) return;
    const { config, data } = part;
    if (!data.isPurchase) open.order();
    else if (data.level >= topLevel(currentOrder(config, data.orderCode)))
      PopMgr.Ins.show(i18n('已经最大级了'));
    else open.levels();
  }

  private drawLevel(order: LevelOrder | undefined, { level, exp }: { level: number; exp: number }): void {
    const { lb_use, allProgressNum, bonus_points_pro_bar: bar } = this.ui;
    lb_use.string = String(level);
    // The table may begin at level 1, or at 0.
    const { exp: needed = 0 } = order?.levels.find((next) => next.level === level + 1) ?? {};
    if (level >= topLevel(order) || !needed) {
      bar.progress = 1;
      allProgressNum.string = i18n('已满级');
    } else {
      bar.progress = exp / needed;
      allProgressNum.string = `${exp}/${needed}`;
    }
  }

  private drawButton(
    order: LevelOrder | undefined,
    { isPurchase, rechargeLevel }: { isPurchase: boolean; rechargeLevel: number },
  ): void {
    const { btn_buy, mult_lb, buyWords } = this.ui;
    buyWords.active = !isPurchase;
    const { worth = 0 } = order ?? {};
    mult_lb.string = i18n('${0}倍返利', worth);
    const badge = mult_lb.node.parent;
    if (badge) badge.active = !isPurchase && worth > 0;
    const price = this.act.priceOf(rechargeLevel);
    if (price === undefined) btn_buy.string = i18n('商品信息错误');
    else {
      btn_buy.color = BTN_COLOR.YELLOW;
      btn_buy.string = isPurchase ? i18n('兑换等级') : i18n('${0}元解锁', price);
    }
  }
}

export const topLevel = (order: LevelOrder | undefined): number =>
  Math.max(0, ...(order?.levels ?? []).map(({ level }) => level));

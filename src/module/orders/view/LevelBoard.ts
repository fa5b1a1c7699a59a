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
import { isReady, type OrderRow, orderRows } from '../orderRows';
import { TargetScroll } from './TargetScroll';

const DAY = 86400;

/** UI parts that the screens of these passes have in common. */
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

/** Whether no pass runs for the player, although the activity does: the server then sends an empty record. */
export function isWithoutPass(code: number): boolean {
  const data = ActivityModule.Ins.lastData<object>(code);
  return data !== undefined && !Object.keys(data).length;
}

/** Claims all available gifts of a pass, whichever row's button was tapped. `key`: name of the argument for a step. */
export function claimOrder(act: ScreenAct, row: OrderRow, key: 'level' | 'hangUpCode' | 'code'): void {
  if (isReady(row)) act.claim({ orderCode: row.ext.orderCode, [key]: 0 });
  else PopMgr.Ins.show(i18n('已领取'));
}

/** Draws a pass whose levels are gained with experience: the player's level, the steps and the buy button. */
export class LevelBoard {
  private readonly target: TargetScroll;
  rows: readonly OrderRow[] = [];

  constructor(
    private readonly ui: Parts,
    private readonly act: ScreenAct,
    /** Called when the pass is over, or another one has taken its place. */
    private readonly end: () => void,
  ) {
    this.target = new TargetScroll(ui.list_rewards);
  }

  begin(): void {
    this.rows = [];
    this.target.begin();
  }

  /** Draws the pass. Returns false if there is none, or its data haven't arrived. */
  draw(): boolean {
    const part = this.act.read(levelOrder);
    if (!part || isWithoutPass(this.act.code)) return false;
    const { config, data } = part;
    const order = currentOrder(config, data.orderCode);
    if (this.target.isReplaced(data.orderCode) || !ActivityModule.Ins.isOpen(this.act.code)) {
      clock.after(0, this.end);
      return true;
    }
    this.drawLevel(order, data);
    this.drawButton(order, data);
    const steps = levelSteps(order, data);
    this.rows = orderRows(this.act.code, steps, data, (row) => claimOrder(this.act, row, 'level'));
    this.target.show(this.rows);
    this.act.countDown((left) => {
      if (left <= 0) clock.after(0, this.end);
      this.ui.lb_time.string = TimerManager.getFormatBySecond3(left);
      // After the purchase of the premium side the button sells levels, but only from a certain day on.
      const days = Math.floor((TimerManager.getServerTime() - data.triggerDt) / DAY);
      this.ui.btn_buy.node.active = !data.isPurchase || days >= (order?.wait ?? 0) - 1;
    });
    return true;
  }

  /** Handles the buy button: opens the offer of the premium side, or after its purchase that of more levels. */
  onBuy(open: { levels(): void; order(): void }): void {
    const part = this.act.read(levelOrder);
    if (!part) return;
    const { config, data } = part;
    if (!data.isPurchase) open.order();
    else if (data.level >= topLevel(currentOrder(config, data.orderCode)))
      PopMgr.Ins.show(i18n('已经最大级了'));
    else if (!this.act.mustWait()) open.levels();
  }

  private drawLevel(order: LevelOrder | undefined, { level, exp }: { level: number; exp: number }): void {
    const { lb_use, allProgressNum, bonus_points_pro_bar: bar } = this.ui;
    lb_use.string = String(level);
    // Searched by number, because the table may begin at level 0 or 1.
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

/** Number of levels that a player at `level` gains with the purchase: fewer just below the last level. */
export const levelsGained = (order: LevelOrder | undefined, level: number): number =>
  Math.max(0, Math.min(order?.granted ?? 0, topLevel(order) - level));

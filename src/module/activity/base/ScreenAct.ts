import { GameMgr } from '#core/manager/GameMgr';
import { TimerManager } from '#core/utils/time/TimerManager';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import type { PayExtension } from '#module/recharge/PurchaseVO';
import { RechargeMgr } from '#module/recharge/RechargeMgr';
import { RechargeModule } from '#module/recharge/RechargeModule';
import type { ActivityRule } from '#rules/activities/activityRule';
import { clock } from '#runtime/Clock';
import { Timers } from '#runtime/Timers';
import type { ActivityInfo } from '../ActivityInfo';
import { ActivityModule, type ActivityPart, type OnEnd } from '../ActivityModule';
import type { ActivityArgs, ActivityReply } from '../ActivityModuleEventType';

/** Type of purchases in activities. */
const ACTIVITY_PURCHASE = 2;

/** Replies whose gains were shown. Two screens of one activity may be open, and both get the reply. */
const shownReplies = new WeakSet<ActivityReply>();

/** Shows the gains of a claim or an operation, once. The stores are updated already. */
export function showGains(reply: ActivityReply): void {
  if (shownReplies.has(reply)) return;
  shownReplies.add(reply);
  EntityDataParser.Ins.handleClientRewardAndCost(reply.clientReward, undefined, true, false);
}

/** Shows gains whose screen has closed before it could show them, unless the player has left the game. */
export function showMissedGains(reply: ActivityReply): void {
  if (GameMgr.Ins.inGame) showGains(reply);
}

/** Gives a screen its activity's data, requests, purchases and countdown. */
export class ScreenAct {
  code = 0;
  private readonly timers = new Timers(this);

  get info(): ActivityInfo | undefined {
    return ActivityModule.Ins.lastInfo(this.code);
  }

  /** Seconds until the activity's end by the server's clock; 0 or less: it is over. */
  get timeLeft(): number {
    return ActivityModule.Ins.getActivityEndDt(this.code) - TimerManager.getServerTime();
  }

  read<C, D>(rule: ActivityRule<C, D>): ActivityPart<C, D> | undefined {
    return ActivityModule.Ins.read(this.code, rule);
  }

  /**
   * Whether the result of a request in this activity is still to come: of any, or of those about a thing such as
   * `{ id: 3 }`. Another step would rely on outdated data. If so, the player is told.
   */
  mustWait(about?: object): boolean {
    return ActivityModule.Ins.mustWait(this.code, about);
  }

  /** Number of operations without a reply. Their price isn't deducted yet. */
  countAsked(): number {
    return ActivityModule.Ins.countAsked(this.code);
  }

  /** Claims a reward, such as number 3: `claim({ code: 3 })`. Without arguments it claims all that is ready. */
  claim(args?: object, onEnd?: OnEnd): void {
    ActivityModule.Ins.getCommonReward(this.request(args), {}, onEnd);
  }

  /** `onEnd` is called with the reply or the failure. */
  operate(args: object, onEnd?: OnEnd): void {
    ActivityModule.Ins.doCommonOperation(this.request(args), {}, onEnd);
  }

  /** Price in money, for `i18n('${0}元', price)`; undefined for unknown goods. */
  priceOf(goods: number | string): number | undefined {
    return RechargeModule.Ins.getGoodInfo(goods)?.price;
  }

  /**
   * Buys a gift of the activity for money. The server delivers it together with new data. `reward`: content of the
   * gift, for orders that name it. Returns false for unknown goods.
   */
  buy(
    goods: number | string,
    gift: number | string = this.code,
    reward?: PayExtension['reward'],
    activityType: PayExtension['activityType'] = this.code,
  ): boolean {
    const info = RechargeMgr.Ins.findGoods(goods);
    if (!info) return false;
    const { productName } = this.info ?? {};
    const offer: PayExtension = { activityType, code: gift, productName, reward };
    RechargeMgr.Ins.purchase(info, ACTIVITY_PURCHASE, String(gift), JSON.stringify(offer), offer);
    return true;
  }

  /**
   * Calls `tell` at once and every second with the seconds left until `end`, by default the activity's end. Replaces
   * the countdown that runs.
   */
  countDown(tell: (left: number) => void, end?: number): void {
    this.stop();
    const left = () => (end === undefined ? this.timeLeft : end - TimerManager.getServerTime());
    // Started before the first call, because `tell` may stop the countdown.
    this.timers.every(1, () => tell(left()), clock);
    tell(left());
  }

  stop(): void {
    this.timers.end();
  }

  private request(args: object | undefined): ActivityArgs {
    return args ? { code: this.code, jsonArgs: JSON.stringify(args) } : { code: this.code };
  }
}

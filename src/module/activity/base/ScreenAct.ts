import { GameMgr } from '#core/manager/GameMgr';
import { TimerManager } from '#core/utils/time/TimerManager';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import type { PayExtension } from '#module/recharge/PurchaseVO';
import { RechargeMgr } from '#module/recharge/RechargeMgr';
import { RechargeModule } from '#module/recharge/RechargeModule';
import type { ActivityRule } from '#rules/activities/activityRule';
import { clock } from '#runtime/Clock';
import type { ActivityInfo } from '../ActivityInfo';
import { ActivityModule, type ActivityPart, type OnEnd } from '../ActivityModule';
import type { ActivityArgs, ActivityReply } from '../ActivityModuleEventType';

/** Activities sell by this type of purchase. */
const GIFT = 2;

/** Two screens of one activity may be open: what a reply has brought is shown once. */
const shown = new WeakSet<ActivityReply>();

/** Shows what a claim or an operation has brought; the stores hold it already. */
export function showGains(reply: ActivityReply): void {
  if (shown.has(reply)) return;
  shown.add(reply);
  EntityDataParser.Ins.handleClientRewardAndCost(reply.clientReward, undefined, true, false);
}

/** For whoever has left before he could see it, unless he leaves the game. */
export function showMissedGains(reply: ActivityReply): void {
  if (GameMgr.Ins.inGame) showGains(reply);
}

/** An activity as its screen sees it, and what the player can do there. */
export class ScreenAct {
  code = 0;
  private timer = 0;

  get info(): ActivityInfo | undefined {
    return ActivityModule.Ins.getInfo(this.code);
  }

  /** Server seconds until its end; 0 or less: it is over. */
  get timeLeft(): number {
    return ActivityModule.Ins.getActivityEndDt(this.code) - TimerManager.getServerTime();
  }

  read<C, D>(rule: ActivityRule<C, D>): ActivityPart<C, D> | undefined {
    return ActivityModule.Ins.read(this.code, rule);
  }

  /** Whether something that the player does here has no answer yet: a second step would build on old data. */
  get isAsking(): boolean {
    return ActivityModule.Ins.isAsking(this.code);
  }

  /** `claim({ code: 3 })`; without arguments it claims whatever the activity has only one of. */
  claim(args?: object, onEnd?: OnEnd): void {
    ActivityModule.Ins.getCommonReward(this.request(args), {}, onEnd);
  }

  /** `onEnd` is told when the answer has come, or why there is none. */
  operate(args: object, onEnd?: OnEnd): void {
    ActivityModule.Ins.doCommonOperation(this.request(args), {}, onEnd);
  }

  /** In money, for `i18n('${0}元', price)`. Nothing: such goods aren't known. */
  priceOf(goods: number | string): number | undefined {
    return RechargeModule.Ins.getGoodInfo(goods)?.price;
  }

  /**
   * Pays for a gift of the activity with money. `reward`: what it brings, for offers whose orders tell that. It comes by
   * the server, with new data. False: such goods aren't sold.
   */
  buy(goods: number | string, gift: number | string = this.code, reward?: PayExtension['reward']): boolean {
    const info = RechargeModule.Ins.getGoodInfo(goods);
    if (!info) return false;
    const { productName } = this.info ?? {};
    const offer: PayExtension = { activityType: this.code, code: gift, productName, reward };
    RechargeMgr.Ins.purchase(info, GIFT, String(gift), JSON.stringify(offer), offer);
    return true;
  }

  /**
   * Tells the time left at once and every second, by the server's clock: until the activity's end, or that of one of its
   * gifts. One runs at a time.
   */
  countDown(tell: (left: number) => void, end?: number): void {
    this.stop();
    const left = () => (end === undefined ? this.timeLeft : end - TimerManager.getServerTime());
    // Whoever is told may stop it.
    this.timer = clock.every(1000, () => tell(left()));
    tell(left());
  }

  stop(): void {
    clock.cancel(this.timer);
    this.timer = 0;
  }

  private request(args: object | undefined): ActivityArgs {
    return args ? { code: this.code, jsonArgs: JSON.stringify(args) } : { code: this.code };
  }
}

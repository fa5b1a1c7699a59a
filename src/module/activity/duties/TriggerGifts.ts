import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { MomentMgr, MomentRank } from '#framework/view/MomentMgr';
import { UIEventType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonModule } from '#module/common/CommonModule';
import { OnRewardGetOrderType, type OrderCommand, OrderCommendType } from '#module/common/OrderCommands';
import { HangUpView } from '#module/hangup/views';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { list, text } from '#rules/activities/reading';
import { clock } from '#runtime/Clock';
import { Hearing } from '#runtime/Hearing';
import { ActivityConfig } from '../ActivityConfig';
import { ActivityModule } from '../ActivityModule';
import type { OpensByItself } from '../OpensByItself';

/** What this player has been shown on this device. Older ones are over. */
const SEEN = 'TriggerGiftsSeen';
const KEPT = 9;
/** Milliseconds in which the player still looks at what has set one off. */
const FRESH = 30_000;
const seen = () => list(text)(UserCacheMgr.Ins.getData(SEEN));

/** Each once. */
function unseen(uuids: readonly string[]): string[] {
  const known = seen();
  return [...new Set(uuids)].filter((uuid) => !known.includes(uuid));
}

/**
 * Gifts that a new hero or a new level has set off. They show after the reward that has done so, else over the adventure,
 * or in the player's next visit when something else has opened by itself in this one.
 */
export class TriggerGifts {
  private heroes: string[] = [];
  private levels: string[] = [];
  /** When the last of them came. */
  private cameAt = 0;
  private readonly hearing = new Hearing(this);
  private readonly command: OrderCommand = {
    order: OnRewardGetOrderType.TriggerGifts,
    judgeFunc: () => this.isWaiting && clock.now() - this.cameAt < FRESH,
    commendFunc: () => this.show(),
  };

  constructor(private readonly selfOpening: OpensByItself) {}

  /** One that can't show holds nothing up. */
  get isWaiting(): boolean {
    const hasAny = this.heroes.length > 0 || this.levels.length > 0;
    return hasAny && this.selfOpening.isFree && ActivityModule.Ins.isOpen(ActivityType.TriggerGifts);
  }

  enter(): void {
    CommonModule.Ins.addOrderCommend(OrderCommendType.OnRewardGet, this.command);
    this.hearing.hear(UIMgr.Ins, UIEventType.Close, this.onViewClosed);
  }

  leave(): void {
    this.hearing.end();
    CommonModule.Ins.removeOrderCommend(OrderCommendType.OnRewardGet, this.command);
    this.heroes = [];
    this.levels = [];
  }

  addHeroes(uuids: Iterable<string>): void {
    this.heroes = this.withNew(this.heroes, uuids);
  }

  addLevels(uuids: Iterable<string>): void {
    this.levels = this.withNew(this.levels, uuids);
  }

  show(): void {
    const gift = this.next();
    if (gift) ActivityModule.Ins.openViewByCode(ActivityType.TriggerGifts, gift);
  }

  /** Takes its turn when the player is back at the adventure, unless it shows behind a reward before that. */
  callUp(): void {
    const { view } = this;
    if (!view) return;
    const data = () => {
      const gift = this.isWaiting ? this.next() : undefined;
      return gift && { ...gift, activityCode: ActivityType.TriggerGifts };
    };
    MomentMgr.Ins.show(view, { rank: MomentRank.Offer, over: HangUpView, data });
  }

  private get view() {
    return ActivityConfig.Ins.getConfig(ActivityType.TriggerGifts)?.view;
  }

  /** Others may have waited behind it, also if it never came. */
  private onViewClosed(name: string): void {
    if (name === this.view?.name)
      CommonModule.Ins.callOrderCommend(OrderCommendType.OnRewardGet, 0, {}, true);
  }

  private withNew(known: readonly string[], uuids: Iterable<string>): string[] {
    const all = unseen([...known, ...uuids]);
    if (all.length > known.length) this.cameAt = clock.now();
    return all;
  }

  /** The first of a new hero, else that of a new level. What came with it is dropped. */
  private next(): { uuid: string } | undefined {
    const uuid = this.heroes[0] ?? this.levels[0];
    this.heroes = [];
    this.levels = [];
    if (uuid === undefined || !this.selfOpening.take()) return undefined;
    UserCacheMgr.Ins.saveData(SEEN, [...seen(), uuid].slice(-KEPT));
    return { uuid };
  }
}

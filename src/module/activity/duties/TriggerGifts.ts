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

/** Key of the gifts that this player has been shown on this device. */
const SHOWN_KEY = 'TriggerGiftsSeen';
/** Number of shown gifts that are saved. Older ones have expired. */
const MAX_SAVED = 9;
/** Milliseconds within which a gift may open right after the reward that has triggered it. */
const REWARD_WINDOW = 30_000;
const shownGifts = () => list(text)(UserCacheMgr.Ins.getData(SHOWN_KEY));

/** Removes duplicates and gifts that were shown before. */
function notShown(uuids: readonly string[]): string[] {
  const shown = shownGifts();
  return [...new Set(uuids)].filter((uuid) => !shown.includes(uuid));
}

/**
 * Shows gifts that a new hero or a new level has triggered: right after the reward that has triggered them, or when the
 * player is back at the adventure. If another screen has opened by itself in this visit, they wait for the next one.
 */
export class TriggerGifts {
  private heroes: string[] = [];
  private levels: string[] = [];
  /** Time at which the last gift was added. */
  private addedAt = 0;
  private readonly hearing = new Hearing(this);
  private readonly command: OrderCommand = {
    order: OnRewardGetOrderType.TriggerGifts,
    // What the player has won or reached comes first. At login, that is also what happened while they were away.
    judgeFunc: () => this.isWaiting && !MomentMgr.Ins.hasNews && clock.now() - this.addedAt < REWARD_WINDOW,
    commendFunc: () => this.show(),
  };

  constructor(private readonly selfOpening: OpensByItself) {}

  /** Whether a gift waits and may show now. */
  get isWaiting(): boolean {
    const hasAny = this.heroes.length > 0 || this.levels.length > 0;
    return hasAny && this.selfOpening.isFree && ActivityModule.Ins.mayOpenByItself(ActivityType.TriggerGifts);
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

  /** Queues the gift until the player is back at the adventure, unless it shows after a reward before that. */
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

  /** Runs the commands that waited behind the gift. Also needed if the gift's screen failed to open. */
  private onViewClosed(name: string): void {
    if (name === this.view?.name)
      CommonModule.Ins.callOrderCommend(OrderCommendType.OnRewardGet, 0, {}, true);
  }

  private withNew(known: readonly string[], uuids: Iterable<string>): string[] {
    const gifts = notShown([...known, ...uuids]);
    if (gifts.length > known.length) this.addedAt = clock.now();
    return gifts;
  }

  /** Takes the first gift of a new hero, else of a new level. All others are dropped. */
  private next(): { uuid: string } | undefined {
    const uuid = this.heroes[0] ?? this.levels[0];
    this.heroes = [];
    this.levels = [];
    if (uuid === undefined || !this.selfOpening.take()) return undefined;
    UserCacheMgr.Ins.saveData(SHOWN_KEY, [...shownGifts(), uuid].slice(-MAX_SAVED));
    return { uuid };
  }
}

import { MomentMgr, MomentRank } from '#framework/view/MomentMgr';
import { CommonModule } from '#module/common/CommonModule';
import { OnRewardGetOrderType, type OrderCommand, OrderCommendType } from '#module/common/OrderCommands';
import { EActivityType_Activity_Enum as Activity } from '#proxy/proto/ActivityProto';
import { ActivityConfig } from '../ActivityConfig';
import { ActivityModule } from '../ActivityModule';

/** Gifts that a new hero or a new level has set off. They show after the rewards that the player looks at. */
export class TriggerGifts {
  private heroes: string[] = [];
  private levels: string[] = [];
  private readonly command: OrderCommand = {
    order: OnRewardGetOrderType.TriggerGifts,
    judgeFunc: () => this.isWaiting,
    commendFunc: () => this.show(),
  };

  /** One that can't show holds nothing up. */
  get isWaiting(): boolean {
    const hasAny = this.heroes.length > 0 || this.levels.length > 0;
    return hasAny && ActivityModule.Ins.isOpen(Activity.TriggerGifts);
  }

  enter(): void {
    CommonModule.Ins.addOrderCommend(OrderCommendType.OnRewardGet, this.command);
  }

  leave(): void {
    CommonModule.Ins.removeOrderCommend(OrderCommendType.OnRewardGet, this.command);
    this.heroes = [];
    this.levels = [];
  }

  addHeroes(uuids: Iterable<string>): void {
    this.heroes.push(...uuids);
  }

  addLevels(uuids: Iterable<string>): void {
    this.levels.push(...uuids);
  }

  show(): void {
    const gift = this.next();
    if (gift) ActivityModule.Ins.openViewByCode(Activity.TriggerGifts, gift);
  }

  /** Takes its turn when the player has seen what has set it off, unless it shows behind a reward before that. */
  callUp(): void {
    const view = ActivityConfig.Ins.getConfig(Activity.TriggerGifts)?.view;
    if (!view) return;
    const data = () => (this.isWaiting ? { ...this.next(), activityCode: Activity.TriggerGifts } : undefined);
    MomentMgr.Ins.show(view, { rank: MomentRank.Offer, data });
  }

  /** The first of a new hero, else that of a new level. What came with it is dropped. */
  private next(): { uuid: string } | undefined {
    const uuid = this.heroes[0] ?? this.levels[0];
    this.heroes = [];
    this.levels = [];
    return uuid === undefined ? undefined : { uuid };
  }
}

import { CommonModule } from '#module/common/CommonModule';
import { OnRewardGetOrderType, type OrderCommand, OrderCommendType } from '#module/common/OrderCommands';
import { EActivityType_Activity_Enum as Activity } from '#proxy/proto/ActivityProto';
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

  /** The first of a new hero, else that of a new level. What came with it is dropped. */
  show(): void {
    const [hero] = this.heroes;
    const uuid = hero ?? this.levels[0];
    if (uuid === undefined) return;
    this.heroes = [];
    this.levels = [];
    ActivityModule.Ins.openViewByCode(Activity.TriggerGifts, { uuid });
  }

  /** Takes its turn behind whatever shows rewards now. */
  callUp(): void {
    CommonModule.Ins.callOrderCommend(OrderCommendType.OnRewardGet, this.command.order);
  }
}

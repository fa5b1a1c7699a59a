import { EntityDataParser, type HeldReward } from '#module/common/entites/EntityDataParser';
import type { SClientReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { Timers } from '#runtime/Timers';

/** Seconds after which a price is credited even if the coin animation hasn't reported its end. */
const MAX_HOLD_TIME = 6;

/** Holds back the price of a sale until its coin animation has ended. */
export class SaleReward {
  private held: HeldReward | undefined;
  private readonly timers = new Timers(this);

  constructor(private readonly tell: (reward: SClientReward_GameDef_S2C) => void) {}

  /** Credits the price that it holds, and holds the given one instead. */
  handle(reward: SClientReward_GameDef_S2C | undefined): void {
    this.held?.give();
    this.drop();
    if (!reward) return;
    this.held = EntityDataParser.Ins.holdBack(reward);
    this.timers.after(MAX_HOLD_TIME, () => this.handle(undefined));
    this.tell(reward);
  }

  drop(): void {
    this.timers.end();
    this.held?.drop();
    this.held = undefined;
  }
}

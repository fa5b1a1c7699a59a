import { EntityDataParser, type HeldReward } from '#module/common/entites/EntityDataParser';
import type { SClientReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { TimeMgr } from '#runtime/TimeMgr';

/** Longer than coins fly. */
const LONGEST = 6;

/** The price of a sale, which counts only when its coins have arrived. */
export class SaleReward {
  private held: HeldReward | undefined;
  private timer = 0;

  constructor(private readonly tell: (reward: SClientReward_GameDef_S2C) => void) {}

  /** Pays out what it holds, and holds the next. */
  handle(reward: SClientReward_GameDef_S2C | undefined): void {
    this.held?.give();
    this.drop();
    if (!reward) return;
    this.held = EntityDataParser.Ins.holdBack(reward);
    this.timer = TimeMgr.callLater(LONGEST, () => this.handle(undefined));
    this.tell(reward);
  }

  drop(): void {
    TimeMgr.remove(this.timer);
    this.held?.drop();
    this.held = undefined;
  }
}

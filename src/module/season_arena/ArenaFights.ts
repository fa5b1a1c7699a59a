import { BattleMgr } from '#module/battle/driver/BattleMgr';
import type { BattleType } from '#proxy/proto/BattleProto';
import { TimeMgr } from '#runtime/TimeMgr';

/** A result shows without its points when they haven't come after so many seconds. */
const PATIENCE = 3;

/**
 * How an arena shows its fights: as battles, or their results alone. Such a result waits until both the battle's record
 * and the points that it has moved are there, whichever comes first.
 */
export class ArenaFights {
  /** Its battle is there. */
  private fought = '';
  /** Its points are there. */
  private counted = '';
  private timer = 0;

  constructor(
    private readonly battleType: BattleType,
    private readonly isSkipped: () => boolean,
  ) {}

  takeBattle({ uuid }: { readonly uuid: string }): void {
    if (!this.isSkipped()) {
      BattleMgr.Ins.startBattle(this.battleType);
      return;
    }
    this.fought = uuid;
    TimeMgr.Ins.remove(this.timer);
    this.timer = TimeMgr.Ins.callLater(PATIENCE, () => this.takePoints(uuid));
    this.judge();
  }

  takePoints(uuid: string): void {
    this.counted = uuid;
    this.judge();
  }

  clear(): void {
    TimeMgr.Ins.remove(this.timer);
    this.fought = '';
    this.counted = '';
  }

  private judge(): void {
    const { fought, counted } = this;
    if (!fought || fought !== counted) return;
    this.clear();
    BattleMgr.Ins.showBattleResulet(fought);
  }
}

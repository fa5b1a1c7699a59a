import { BattleMgr } from '#module/battle/driver/BattleMgr';
import type { BattleType } from '#proxy/proto/BattleProto';
import { TimeMgr } from '#runtime/TimeMgr';

/** Seconds after which a result shows without its points. */
const POINTS_TIMEOUT = 3;

/**
 * Shows an arena's fights: as battles or, if the player skips them, only their results. A result needs the battle's
 * record and its change of points, which arrive in any order.
 */
export class ArenaFights {
  /** Uuid of the skipped battle that has arrived; empty if none. */
  private battleUuid = '';
  /** Uuid of the battle whose points have arrived; empty if none. */
  private pointsUuid = '';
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
    this.battleUuid = uuid;
    TimeMgr.Ins.remove(this.timer);
    this.timer = TimeMgr.Ins.callLater(POINTS_TIMEOUT, () => this.takePoints(uuid));
    this.showIfComplete();
  }

  takePoints(uuid: string): void {
    this.pointsUuid = uuid;
    this.showIfComplete();
  }

  clear(): void {
    TimeMgr.Ins.remove(this.timer);
    this.battleUuid = '';
    this.pointsUuid = '';
  }

  private showIfComplete(): void {
    const { battleUuid, pointsUuid } = this;
    if (!battleUuid || battleUuid !== pointsUuid) return;
    this.clear();
    BattleMgr.Ins.showBattleResulet(battleUuid);
  }
}

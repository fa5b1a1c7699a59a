import { BattleMgr } from '#module/battle/driver/BattleMgr';
import type { FightMode } from '#module/battle/fightMode';
import { resultNotes } from '#module/battle/resultNotes';
import type { BattleType } from '#proxy/proto/BattleProto';
import { Timers } from '#runtime/Timers';

/** Seconds after which a result shows without its points. */
const POINTS_TIMEOUT = 3;

/** Changes of both players' points by a fight. */
interface FightPoints {
  readonly battleUuid: string;
  readonly grade: number;
  readonly tGrade: number;
}

/**
 * Requests an arena's fights, and shows them: as battles or, if the player skips them, only their results. A result
 * needs the battle's record and its change of points, which arrive in any order.
 */
export class ArenaFights<P extends FightPoints> {
  isSkipped = false;
  /** Those of the last fight. */
  private lastPoints: P | undefined;
  /** Uuid of the skipped battle that has arrived; empty if none. */
  private battleUuid = '';
  private readonly timers = new Timers(this);

  constructor(
    private readonly mode: FightMode,
    private readonly battleType: BattleType,
  ) {
    resultNotes.points[battleType] = () => this.lastPoints;
  }

  get points(): P | undefined {
    return this.lastPoints;
  }

  challenge(send: (args: unknown[]) => void): void {
    if (this.mode.mustWait()) return;
    this.lastPoints = undefined;
    this.mode.request(send);
  }

  takeBattle({ uuid }: { readonly uuid: string }): void {
    if (!this.isSkipped) {
      BattleMgr.Ins.startBattle(this.battleType);
      return;
    }
    this.battleUuid = uuid;
    this.timers.after(POINTS_TIMEOUT, this.showResult);
    this.showIfComplete();
  }

  takePoints(points: P | undefined): void {
    this.lastPoints = points;
    this.showIfComplete();
  }

  clear(): void {
    this.timers.end();
    this.isSkipped = false;
    this.lastPoints = undefined;
    this.battleUuid = '';
  }

  private showIfComplete(): void {
    if (this.battleUuid && this.battleUuid === this.lastPoints?.battleUuid) this.showResult();
  }

  private showResult(): void {
    this.timers.end();
    const uuid = this.battleUuid;
    this.battleUuid = '';
    BattleMgr.Ins.showBattleResulet(uuid);
  }
}

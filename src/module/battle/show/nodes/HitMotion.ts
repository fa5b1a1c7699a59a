import type { EaseFunction } from '#runtime/EaseUtils';
import { type Position, PosUtils } from '#runtime/PosUtils';
import type { BattleBlackboard } from '../../BattleBlackboard';

/** Offset of the motion, and seconds of the way there, the rest and the way back. */
export interface HitWay {
  readonly x: number;
  readonly y: number;
  readonly there: number;
  readonly rest: number;
  readonly back: number;
  readonly easeThere: EaseFunction;
  readonly easeBack: EaseFunction;
}

/** Moves a target that was hit away from its place and back. */
export class HitMotion {
  private readonly home: Position;
  private readonly at: Position;
  private readonly battleUUID: string;
  private passed = 0;

  constructor(
    private readonly board: BattleBlackboard,
    private readonly entityID: number,
    private readonly way: HitWay,
  ) {
    this.home = board.getEntityInitPos(entityID);
    this.at = PosUtils.impl(this.home);
    this.battleUUID = board.battleUUID;
  }

  /** Returns whether the motion has ended. */
  update(dt: number): boolean {
    const { way, home, at } = this;
    const { there, rest, back } = way;
    this.passed += dt;
    const { passed } = this;
    const isOver = passed >= there + rest + back;
    if (!this.mayMove) return isOver;
    let part = 0;
    if (passed < there) part = way.easeThere(passed / there);
    else if (passed < there + rest) part = 1;
    else if (!isOver) part = 1 - way.easeBack((passed - there - rest) / back);
    at.x = home.x + way.x * part;
    at.y = home.y + way.y * part;
    this.board.setEntityPos(this.entityID, at);
    return isOver;
  }

  /** Puts the target back in its place, unless it is dead or moves by itself. */
  destroy(): void {
    if (this.mayMove) this.board.setEntityPos(this.entityID, this.home);
    PosUtils.recover(this.home);
    PosUtils.recover(this.at);
  }

  /** The dead stay where they fell, and a target that moves by itself isn't pulled back. */
  private get mayMove(): boolean {
    const { board, entityID, battleUUID } = this;
    return battleUUID === board.battleUUID && board.getEntityLife(entityID) > 0 && !board.isMoving(entityID);
  }
}

import type { EaseFunction } from '#runtime/EaseUtils';
import { type Position, PosUtils } from '#runtime/PosUtils';
import type { BattleBlackboard } from '../../BattleBlackboard';

/** A way there, a rest, and the way back. */
export interface HitWay {
  readonly x: number;
  readonly y: number;
  readonly there: number;
  readonly rest: number;
  readonly back: number;
  readonly easeThere: EaseFunction;
  readonly easeBack: EaseFunction;
}

/** A target that a hit moves from his place, and that comes back. */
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

  /** Whether it has come to its end. */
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

  /** Whatever ends it, the living stand in their places again. */
  destroy(): void {
    if (this.mayMove) this.board.setEntityPos(this.entityID, this.home);
    PosUtils.recover(this.home);
    PosUtils.recover(this.at);
  }

  /** The dead lie where they fell, and who has gone off by himself isn't drawn back. */
  private get mayMove(): boolean {
    const { board, entityID, battleUUID } = this;
    return battleUUID === board.battleUUID && board.getEntityLife(entityID) > 0 && !board.isMoving(entityID);
  }
}

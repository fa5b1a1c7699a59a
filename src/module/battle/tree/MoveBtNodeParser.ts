/*
 * Carries a skill's caster along a low arc to a point that is fixed at the start. The first step
 * takes the caster's motion and stores both ends of the way. Each update places the caster between
 * them by the share of `Time` that has passed, and the last one also sets its facing. The end
 * gives the motion up.
 */
import type { DirectionType } from '#framework/battle/effect/DirectionType';
import { MoveToBtType } from '#framework/battle/effect/MoveToBtType';
import type { SkillCast } from '#framework/battle/tree/BehaviorTreeParserFactory';
import { EaseType } from '#runtime/EaseType';
import { EaseUtils } from '#runtime/EaseUtils';
import { type Position, PosUtils } from '#runtime/PosUtils';
import { directionOf } from '../utils/directionOf';
import { BehaviorTreeUtils } from './BehaviorTreeUtils';
import { EffectActionBtNodeParser } from './EffectActionBtNodeParser';

interface MoveData {
  readonly To: keyof typeof MoveToBtType;
  readonly Time: number;
  /** Height of the jump on the way. */
  readonly Height: number;
}

/** Moves the caster to the target, or back to its place. */
export class MoveBtNodeParser extends EffectActionBtNodeParser<MoveData> {
  private readonly start: Position = { x: 0, y: 0, z: 0 };
  private readonly goal: Position = { x: 0, y: 0, z: 0 };
  private readonly at: Position = { x: 0, y: 0, z: 0 };

  constructor(data: Partial<MoveData>, cast: SkillCast) {
    const isHome = data.To === 'Home';
    // `this` can't be read before `super`, so `To` comes from the raw data. A `Time` or `Height`
    // given there replaces these defaults.
    super(data, cast, { To: 'Target', Time: isHome ? 0.26 : 0.24, Height: isHome ? 26 : 18 });
    this._duration = this._data.Time;
  }

  override doActionOnce(): void {
    const { blackboard, cast } = this;
    const to = MoveToBtType[this._data.To];
    blackboard.takeMotion(cast.sourceId, this);
    blackboard.getEntityPos(cast.sourceId, this.start);
    if (to === MoveToBtType.Home) blackboard.getEntityInitPos(cast.sourceId, this.goal);
    else {
      const goal = BehaviorTreeUtils.movePositionSelecter(blackboard, this._skillVoList, to);
      // The point is pooled, so its numbers are copied before it goes back; a kept reference could
      // change during the move.
      PosUtils.implXYZ(goal.x, goal.y, 0, this.goal);
      PosUtils.recover(goal);
    }
  }

  override onUpdate(): void {
    const { start, goal, at, blackboard, cast } = this;
    const { Time, Height, To } = this._data;
    // The dead stay where they fell.
    if (blackboard.getEntityLife(cast.sourceId) <= 0) return;
    const part = Time > 0 ? Math.min(1, this.passed / Time) : 1;
    const way = EaseUtils.GetEaseFun(To === 'Home' ? EaseType.OutSine : EaseType.InQuad)(part);
    at.x = start.x + (goal.x - start.x) * way;
    // The arc follows `part`, not the eased `way`: a `Height` of 18 peaks at 18 * 4 * 0.5 * 0.5 =
    // 18 at half time, when `InQuad` has covered only a quarter of the distance.
    at.y = start.y + (goal.y - start.y) * way + Height * 4 * part * (1 - part);
    blackboard.setEntityPos(cast.sourceId, at);
    // `Math.min` makes `part` exactly 1 in the last step, even if `passed` overshoots `Time`.
    if (part === 1) this.face();
  }

  override onDestory(): void {
    this.blackboard.endMotion(this.cast.sourceId, this);
  }

  /** Turns the caster round behind a target, and back to the enemies everywhere else. */
  private face(): void {
    const { blackboard, cast } = this;
    const ahead = directionOf(blackboard.getEntityCampPosType(cast.sourceId));
    const direction: DirectionType = this._data.To === 'Behind' ? -ahead : ahead;
    if (blackboard.getEntityData(cast.sourceId)?.direction !== direction) {
      blackboard.setEntityDirection(cast.sourceId, direction);
    }
  }
}

import { SkillBaseLO } from '#config/table/skills';
import type { BattleCampPosType } from '#framework/battle/data/BattleClientDef';
import type { BattleResVo } from '#framework/battle/data/BattleResVo';
import { MoveToBtType } from '#framework/battle/effect/MoveToBtType';
import { type Position, PosUtils } from '#runtime/PosUtils';
import type { BattleBlackboard } from '../BattleBlackboard';
import { directionOf } from '../utils/directionOf';

/** Entities within this distance of their places count as standing there. */
const PLACE_TOLERANCE = 2;
/** The middle of a side, on the right. */
const SIDE_CENTER = { x: 190, y: -62 };
/** Distance to the target at which an attacker stops, in front of it or behind it. */
const ATTACK_DISTANCE = 96;
/** Maximum distance from the middle to which an attacker moves. */
const MAX_X = 300;

/** Questions about the field, for the nodes of skills. */
export const BehaviorTreeUtils = {
  /** Whether a node applies a result. `affectId` is the number of one of the skill's effects, or 0 for all. */
  isEffectIDEnabled(_board: BattleBlackboard, { effectId, skillId }: BattleResVo, affectId: number): boolean {
    if (!effectId || !affectId) return effectId !== 0;
    return SkillBaseLO.get(skillId)?.skillEffect?.[affectId - 1] === effectId;
  },

  /** Whether a hit may push an entity: only if it is alive, in its place, and not moving by itself. */
  canBeHit(board: BattleBlackboard, { entityId }: BattleResVo): boolean {
    const target = board.getEntityData(entityId);
    if (!target || target.life <= 0 || board.isMoving(entityId)) return false;
    const { pos, initPos } = target;
    return Math.abs(pos.x - initPos.x) < PLACE_TOLERANCE && Math.abs(pos.y - initPos.y) < PLACE_TOLERANCE;
  },

  /** The point to which a skill moves its caster, or at which it aims. The point is pooled. */
  movePositionSelecter(board: BattleBlackboard, results: readonly BattleResVo[], to: MoveToBtType): Position {
    const source = board.getEntityData(results[0]?.sourceId ?? 0);
    const sign = directionOf(source?.campPosType ?? 0);
    const targets = results
      .filter(({ effectId }) => effectId)
      .flatMap(({ entityId }) => board.getEntityData(entityId)?.initPos ?? []);
    if (to === MoveToBtType.Home || !targets.length) {
      return source ? PosUtils.impl(source.initPos) : PosUtils.implXYZ(0, 0, 0);
    }
    if (to === MoveToBtType.EnemyField) {
      return PosUtils.implXYZ(sign * SIDE_CENTER.x, SIDE_CENTER.y, 0);
    }
    let { x, y } = targets[0];
    if (to === MoveToBtType.Front) {
      x = sign * Math.min(...targets.map((at) => at.x * sign));
      y = targets.reduce((sum, at) => sum + at.y, 0) / targets.length;
    }
    const stop = x + sign * (to === MoveToBtType.Behind ? ATTACK_DISTANCE : -ATTACK_DISTANCE);
    return PosUtils.implXYZ(Math.min(MAX_X, Math.max(-MAX_X, stop)), y, 0);
  },

  /** The middle of a side, as a pooled point. */
  getForceCenter(_board: BattleBlackboard, side: BattleCampPosType): Position {
    return PosUtils.implXYZ(-directionOf(side) * SIDE_CENTER.x, SIDE_CENTER.y, 0);
  },
};

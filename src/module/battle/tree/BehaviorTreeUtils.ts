import { SkillBaseLO } from '#config/table/skills';
import type { BattleCampPosType } from '#framework/battle/data/BattleClientDef';
import type { BattleResVo } from '#framework/battle/data/BattleResVo';
import { MoveToBtType } from '#framework/battle/effect/MoveToBtType';
import { type Position, PosUtils } from '#runtime/PosUtils';
import type { BattleBlackboard } from '../BattleBlackboard';
import { sideSign } from '../utils/sideSign';

/** Somebody this near to his place stands on it. */
const AT_HOME = 2;
/** The middle of a side: so far from the middle of the field, and so high. */
const FORCE_CENTER = { x: 190, y: -62 };
/** How far before his target, or behind him, somebody stops. */
const REACH = 96;
/** Nobody goes further from the middle. */
const FIELD = 300;

/** What the nodes of skills ask of the field. */
export const BehaviorTreeUtils = {
  /** Whether a node is meant for a result: 0 stands for all effects of the skill, any other for one by its place. */
  isEffectIDEnabled(_board: BattleBlackboard, { effectId, skillId }: BattleResVo, affectId: number): boolean {
    if (!effectId || !affectId) return effectId !== 0;
    return SkillBaseLO.get(skillId)?.skillEffect?.[affectId - 1] === effectId;
  },

  /** Who is away from his place, moves by himself or is down isn't pushed. */
  canBeHit(board: BattleBlackboard, { entityId }: BattleResVo): boolean {
    const target = board.getEntityData(entityId);
    if (!target || target.life <= 0 || board.isMoving(entityId)) return false;
    const { pos, initPos } = target;
    return Math.abs(pos.x - initPos.x) < AT_HOME && Math.abs(pos.y - initPos.y) < AT_HOME;
  },

  /** A pooled point on the field to which a skill moves its caster, or at which it falls. */
  movePositionSelecter(board: BattleBlackboard, results: readonly BattleResVo[], to: MoveToBtType): Position {
    const source = board.getEntityData(results[0]?.sourceId ?? 0);
    const sign = sideSign(source?.campPosType ?? 0);
    const targets = results
      .filter(({ effectId }) => effectId)
      .flatMap(({ entityId }) => board.getEntityData(entityId)?.initPos ?? []);
    if (to === MoveToBtType.Home || !targets.length) {
      return source ? PosUtils.impl(source.initPos) : PosUtils.implXYZ(0, 0, 0);
    }
    if (to === MoveToBtType.EnemyField) {
      return PosUtils.implXYZ(sign * FORCE_CENTER.x, FORCE_CENTER.y, 0);
    }
    let { x, y } = targets[0];
    if (to === MoveToBtType.Front) {
      x = sign * Math.min(...targets.map((at) => at.x * sign));
      y = targets.reduce((sum, at) => sum + at.y, 0) / targets.length;
    }
    const stop = x + sign * (to === MoveToBtType.Behind ? REACH : -REACH);
    return PosUtils.implXYZ(Math.min(FIELD, Math.max(-FIELD, stop)), y, 0);
  },

  /** The middle of a side, as a pooled point. */
  getForceCenter(_board: BattleBlackboard, side: BattleCampPosType): Position {
    return PosUtils.implXYZ(-sideSign(side) * FORCE_CENTER.x, FORCE_CENTER.y, 0);
  },
};

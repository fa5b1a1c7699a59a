import type { BezierMotion } from '#framework/battle/effect/BezierMotion';
import type { SkillEffect } from '#framework/battle/effect/SkillEffect';
import type { UniformlinearMotion } from '#framework/battle/effect/UniformlinearMotion';

/** A bullet on its way to a target, and then the hits that it causes. */
export interface Bullet {
  readonly effect: SkillEffect;
  /** Index of its result in the node's `_skillVoList`. */
  readonly skillVoIdx: number;
  readonly motion: BezierMotion | UniformlinearMotion;
  isMoveDone: boolean;
  isDone: boolean;
  /** Seconds until its next hit, once it has arrived. */
  delayTime: number;
  /** Hits that are still to come. */
  tiggerCount: number;
}

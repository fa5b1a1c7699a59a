import type { BezierMotion } from '#framework/battle/effect/BezierMotion';
import type { SkillEffect } from '#framework/battle/effect/SkillEffect';
import type { UniformlinearMotion } from '#framework/battle/effect/UniformlinearMotion';

/** Something on its way to a target, and then the hits that it brings. */
export interface Bullet {
  readonly effect: SkillEffect;
  /** Place of its result in the node's list. */
  readonly skillVoIdx: number;
  readonly motion: BezierMotion | UniformlinearMotion;
  isMoveDone: boolean;
  isDone: boolean;
  /** Seconds until its next hit, once it has arrived. */
  delayTime: number;
  /** Hits that are still to come. */
  tiggerCount: number;
}

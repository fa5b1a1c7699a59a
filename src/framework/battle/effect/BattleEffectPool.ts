import { SkillEffect } from './SkillEffect';

const resting = new Map<string, SkillEffect[]>();

/** Keeps the effects of fights for their next use, by the paths of their prefabs. */
export const BattleEffectPool = {
  get(prefabPath: string): SkillEffect {
    const effect = resting.get(prefabPath)?.pop() ?? new SkillEffect();
    effect.pathWillLoad = prefabPath;
    effect.pool = BattleEffectPool;
    return effect;
  },

  /** Whether there has been such an effect. */
  knows: (prefabPath: string): boolean => resting.has(prefabPath),

  put(effect: SkillEffect): void {
    const list = resting.get(effect.pathWillLoad);
    if (list?.includes(effect)) return;
    effect.recover();
    if (list) list.push(effect);
    else resting.set(effect.pathWillLoad, [effect]);
  },

  /** Other fighters bring other effects. */
  customClear(): void {
    BattleEffectPool.clear();
  },

  clear(): void {
    for (const list of resting.values()) for (const effect of list) effect.destroy();
    resting.clear();
  },
};

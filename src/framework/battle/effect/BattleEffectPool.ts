import { SkillEffect } from './SkillEffect';

const pooled = new Map<string, SkillEffect[]>();

/** Keeps battle effects for their next use, by the paths of their prefabs. */
export const BattleEffectPool = {
  get(prefabPath: string): SkillEffect {
    const effect = pooled.get(prefabPath)?.pop() ?? new SkillEffect();
    effect.pathWillLoad = prefabPath;
    effect.pool = BattleEffectPool;
    return effect;
  },

  /** Whether an effect with this prefab has been in the pool before. */
  knows: (prefabPath: string): boolean => pooled.has(prefabPath),

  put(effect: SkillEffect): void {
    const list = pooled.get(effect.pathWillLoad);
    if (list?.includes(effect)) return;
    effect.recover();
    if (list) list.push(effect);
    else pooled.set(effect.pathWillLoad, [effect]);
  },

  /** Called when the fighters change, because others have other effects. */
  customClear(): void {
    BattleEffectPool.clear();
  },

  clear(): void {
    for (const list of pooled.values()) for (const effect of list) effect.destroy();
    pooled.clear();
  },
};

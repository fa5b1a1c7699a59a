import { SkillBaseLO } from '#config/table/skills';
import type { BattleEntityData } from '#framework/battle/data/BattleDataDefine';
import { BattlePathUtils } from '#framework/battle/data/BattlePathUtils';
import type { NodeRecord } from '#framework/battle/tree/BehaviorTreeParserFactory';
import { SkillBTDataLoader } from '#framework/battle/tree/SkillBTDataLoader';

/** Shown by no skill's own tree: dust of the fallen, things that burst, and the banner. */
const common = ['puff', 'burst', 'yellSkillEffect'];

/** Paths of all effects that the skills of these fighters can show. */
export function effectsOf(fighters: readonly BattleEntityData[]): Set<string> {
  const names = new Set(common);
  const collect = ({ EffectPath, BulletEffectPath, Nodes }: NodeRecord) => {
    for (const name of [EffectPath, BulletEffectPath]) if (typeof name === 'string' && name) names.add(name);
    Nodes?.forEach(collect);
  };
  for (const skill of new Set(fighters.flatMap(({ skillLst }) => skillLst))) {
    const tree = SkillBTDataLoader.Ins.getSkillVo(SkillBaseLO.get(skill)?.conduct ?? 0);
    if (tree) collect(tree.root);
  }
  return new Set([...names].map(BattlePathUtils.getSkillEffectPath));
}

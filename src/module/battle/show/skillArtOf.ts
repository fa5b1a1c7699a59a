import { SkillBaseLO } from '#config/table/skills';
import { FightSound } from '#extension/audio/AudioConfig';
import type { BattleEntityData } from '#framework/battle/data/BattleDataDefine';
import { BattlePathUtils } from '#framework/battle/data/BattlePathUtils';
import type { NodeRecord } from '#framework/battle/tree/BehaviorTreeParserFactory';
import { SkillBTDataLoader } from '#framework/battle/tree/SkillBTDataLoader';

/** Effects that no skill's tree names: the dust of dying figures, bursts, and the banner with a skill's name. */
const common = ['puff', 'burst', 'yellSkillEffect'];

/** Paths of all effects and names of all sounds that these fighters may need, for preloading. */
export function skillArtOf(fighters: readonly BattleEntityData[]): {
  effects: Set<string>;
  sounds: string[];
} {
  const effects = new Set(common);
  const sounds = new Set<string>(Object.values(FightSound));
  const collect = ({ EffectPath, BulletEffectPath, Sound, BulletSound, Nodes }: NodeRecord) => {
    for (const name of [EffectPath, BulletEffectPath])
      if (typeof name === 'string' && name) effects.add(name);
    for (const name of [Sound, BulletSound]) if (typeof name === 'string' && name) sounds.add(name);
    Nodes?.forEach(collect);
  };
  for (const skill of new Set(fighters.flatMap(({ skillLst }) => skillLst))) {
    const tree = SkillBTDataLoader.Ins.getSkillVo(SkillBaseLO.get(skill)?.conduct ?? 0);
    if (tree) collect(tree.root);
  }
  return { effects: new Set([...effects].map(BattlePathUtils.getSkillEffectPath)), sounds: [...sounds] };
}

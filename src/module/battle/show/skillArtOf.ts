import { SkillBaseLO } from '#config/table/skills';
import { FightSound } from '#extension/audio/AudioConfig';
import type { BattleEntityData } from '#framework/battle/data/BattleDataDefine';
import { BattlePathUtils } from '#framework/battle/data/BattlePathUtils';
import type { NodeRecord } from '#framework/battle/tree/BehaviorTreeParserFactory';
import { SkillBTDataLoader } from '#framework/battle/tree/SkillBTDataLoader';

/** Shown by no skill's own tree: dust of the fallen, things that burst, and the banner. */
const common = ['puff', 'burst', 'yellSkillEffect'];

/** What these fighters can show and let be heard: paths of effects, and names of sounds. */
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

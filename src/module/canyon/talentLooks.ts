import { CanyonLevelLO } from '#config/table/dungeons';
import { SkillBaseLO } from '#config/table/skills';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import type { Talent } from '#module/battle/vos/BattleCustomParamsVo';
import { type CanyonTalent, talentSkill } from '#rules/canyon/talents';

/** The cells of the three levels: blue, purple, legend. */
const cells = [3, 4, 7];

export interface TalentLooks extends Talent {
  /** The skill that tells of it. */
  readonly code: number;
  readonly name: string;
  readonly desc: string;
}

/** A talent as screens show it. */
export function looksOf(talent: CanyonTalent): TalentLooks {
  const code = talentSkill(talent);
  const { iconName = '', name = '', desc = '' } = SkillBaseLO.get(code) ?? {};
  const { level } = talent;
  return { icon: ResPathUtils.getShuzhiPath(iconName), cell: cells[level - 1] ?? 7, level, code, name, desc };
}

/** All that there are, those still to be learned without a level. */
export function allTalents(known: readonly CanyonTalent[]): TalentLooks[] {
  const subTypes = new Set([...CanyonLevelLO.store].map(({ subType }) => subType));
  return Array.from(subTypes, (subType) => {
    const talent = known.find((one) => one.subType === subType);
    return talent ? looksOf(talent) : { ...looksOf({ subType, level: 1 }), level: 0, cell: 0 };
  });
}

import { CanyonLevelLO } from '#config/table/dungeons';
import { SkillBaseLO } from '#config/table/skills';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import type { Talent } from '#module/battle/vos/BattleCustomParamsVo';
import { type CanyonTalent, talentSkill } from '#rules/canyon/talents';

/** Frames for the three levels: blue, purple, legend. */
const cells = [3, 4, 7];

export interface TalentLooks extends Talent {
  /** The skill that describes the talent. */
  readonly code: number;
  readonly name: string;
  readonly desc: string;
}

/** Icon, name and description of a talent. */
export function looksOf(talent: CanyonTalent): TalentLooks {
  const code = talentSkill(talent);
  const { iconName = '', name = '', desc = '' } = SkillBaseLO.get(code) ?? {};
  const { level } = talent;
  return { icon: ResPathUtils.getShuzhiPath(iconName), cell: cells[level - 1] ?? 7, level, code, name, desc };
}

/** All talents. Those that the team hasn't learned have level 0. */
export function allTalents(known: readonly CanyonTalent[]): TalentLooks[] {
  const subTypes = new Set([...CanyonLevelLO.store].map(({ subType }) => subType));
  return Array.from(subTypes, (subType) => {
    const talent = known.find((other) => other.subType === subType);
    return talent ? looksOf(talent) : { ...looksOf({ subType, level: 1 }), level: 0, cell: 0 };
  });
}

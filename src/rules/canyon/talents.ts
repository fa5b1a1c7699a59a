import { CanyonLevelLO } from '#config/table/dungeons';
import { pickWeighted } from '../draw/pick';

/** Something that the whole team has learned on the way. */
export interface CanyonTalent {
  readonly subType: number;
  readonly level: number;
}

export const WAVES_PER_TALENT = 2;
const OFFERS = 3;

/** The skill that a talent gives to everybody in the team. */
export const talentSkill = ({ subType, level }: CanyonTalent): number =>
  CanyonLevelLO.store.find((row) => row.subType === subType && row.level === level)?.skill ?? 0;

/** So many may be learned after so many waves, as long as there are any. */
export const talentsEarned = (beaten: number): number =>
  Math.min(CanyonLevelLO.store.length, Math.floor(beaten / WAVES_PER_TALENT));

/** The levels that can be learned next, each of them another talent. */
export function drawTalents(known: readonly CanyonTalent[], random: () => number): CanyonTalent[] {
  const levelOf = (subType: number) => known.find((talent) => talent.subType === subType)?.level ?? 0;
  const next = [...CanyonLevelLO.store].filter(({ subType, level }) => level === levelOf(subType) + 1);
  const drawn: CanyonTalent[] = [];
  while (next.length && drawn.length < OFFERS) {
    const row = pickWeighted(next, ({ weight }) => weight, random());
    next.splice(next.indexOf(row), 1);
    drawn.push({ subType: row.subType, level: row.level });
  }
  return drawn;
}

/** The team learns a talent, or its next level. */
export function learn(known: readonly CanyonTalent[], subType: number): CanyonTalent[] {
  const level = (known.find((talent) => talent.subType === subType)?.level ?? 0) + 1;
  return [...known.filter((talent) => talent.subType !== subType), { subType, level }];
}

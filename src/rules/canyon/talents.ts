import { CanyonLevelLO } from '#config/table/dungeons';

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
    let lot = random() * next.reduce((sum, { weight }) => sum + weight, 0);
    const place = next.findIndex(({ weight }) => {
      lot -= weight;
      return lot < 0;
    });
    const [{ subType, level }] = next.splice(place, 1);
    drawn.push({ subType, level });
  }
  return drawn;
}

/** The team learns a talent, or its next level. */
export function learn(known: readonly CanyonTalent[], subType: number): CanyonTalent[] {
  const level = (known.find((talent) => talent.subType === subType)?.level ?? 0) + 1;
  return [...known.filter((talent) => talent.subType !== subType), { subType, level }];
}

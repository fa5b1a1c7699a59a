import { CanyonLevelLO } from '#config/table/dungeons';
import { pickWeighted } from '../draw/pick';

/** A skill that the whole team has learned in the canyon. */
export interface CanyonTalent {
  readonly subType: number;
  readonly level: number;
}

export const WAVES_PER_TALENT = 2;
const OFFERED_TALENTS = 3;

/** The skill that a talent gives each hero of the team. */
export const talentSkill = ({ subType, level }: CanyonTalent): number =>
  CanyonLevelLO.store.find((row) => row.subType === subType && row.level === level)?.skill ?? 0;

/** Number of talents that a player may have learned after `beaten` waves. */
export const talentsEarned = (beaten: number): number =>
  Math.min(CanyonLevelLO.store.length, Math.floor(beaten / WAVES_PER_TALENT));

/** The next level of each talent that the team can still learn. */
function lessonsLeft(known: readonly CanyonTalent[]): CanyonLevelLO[] {
  const levelOf = (subType: number) => known.find((talent) => talent.subType === subType)?.level ?? 0;
  return [...CanyonLevelLO.store].filter(({ subType, level }) => level === levelOf(subType) + 1);
}

/** Whether other talents than the offered ones can be drawn. */
export const hasOtherTalents = (known: readonly CanyonTalent[], offers: readonly CanyonTalent[]): boolean =>
  lessonsLeft(known).length > offers.length;

/** Draws the talents to choose from, each at its next level. Those of `refused` only come if there are too few others. */
export function drawTalents(
  known: readonly CanyonTalent[],
  random: () => number,
  refused: readonly CanyonTalent[] = [],
): CanyonTalent[] {
  const isRefused = ({ subType }: CanyonTalent) => refused.some((talent) => talent.subType === subType);
  const next = lessonsLeft(known);
  const drawn: CanyonTalent[] = [];
  while (next.length && drawn.length < OFFERED_TALENTS) {
    const others = next.filter((row) => !isRefused(row));
    const row = pickWeighted(others.length ? others : next, ({ weight }) => weight, random());
    next.splice(next.indexOf(row), 1);
    drawn.push({ subType: row.subType, level: row.level });
  }
  return drawn;
}

/** Adds a talent, or raises it by a level. */
export function learn(known: readonly CanyonTalent[], subType: number): CanyonTalent[] {
  const level = (known.find((talent) => talent.subType === subType)?.level ?? 0) + 1;
  return [...known.filter((talent) => talent.subType !== subType), { subType, level }];
}

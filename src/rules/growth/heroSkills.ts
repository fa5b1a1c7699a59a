import { HeroLO } from '#config/table/heroes';
import { readJson } from '#runtime/readJson';
import type { GrownHero } from './heroAttributes';
import { awakeningOf } from './heroStars';

/** Columns of the skills by slot, after the normal attack, which awakening doesn't change. */
const SLOTS = ['actSkill', 'posSkill1', 'posSkill2', 'posSkill3'] as const;

/** The skills that a hero has at its section. Each slot opens with a section. */
export function heroSkills({ code, section, awakening = 0 }: GrownHero): number[] {
  const row = HeroLO.get(code);
  if (!row) return [];
  const unlocks = readJson<readonly number[]>(row.skillUnlock);
  const awakened = awakeningOf(row.subType, awakening);
  const skills = [row.normalSkill, ...SLOTS.map((slot) => awakened?.[slot] || row[slot])];
  return skills.filter((skill, slot) => skill && section >= (unlocks[slot] ?? 0));
}

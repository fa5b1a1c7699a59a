/** The reform of magic artifacts that have all their stars: levels, with a break now and then, and a star after it. */
import type { Pair } from '#config/column/columns';
import {
  MagicalArtifactUpgradeLO,
  MagicalLO,
  MagicalReformStarLO,
  MagicalSectionLO,
  MagicalSkillMapLO,
} from '#config/table/magicals';
import { readJson } from '#runtime/readJson';
import { groupBy } from './groupBy';

/** How far an artifact is reformed. */
export interface Reform {
  readonly reformLevel?: number;
  readonly reformSection?: number;
  readonly reformStar?: number;
}

export enum ReformStep {
  /** Paid for with things. */
  Level = 1,
  /** A break: takes other artifacts. */
  Section = 2,
  Star = 3,
}

/** Colour, stars and number of the artifacts that a break takes. */
export type Offering = readonly (readonly [color: number, star: number, num: number])[];

const levels = groupBy<MagicalArtifactUpgradeLO>(({ code }) => code);
const sections = groupBy<MagicalSectionLO>(({ code }) => code);
const skills = groupBy<MagicalSkillMapLO>(({ code }) => code);

export const reformLevelRow = (code: number, level: number): MagicalArtifactUpgradeLO | undefined =>
  levels(MagicalArtifactUpgradeLO.store, Number(code)).find((row) => row.level === level);

export const reformSectionRow = (code: number, section: number): MagicalSectionLO | undefined =>
  sections(MagicalSectionLO.store, Number(code)).find(({ id }) => id === section);

/** The same for all artifacts. */
export const reformStarRow = (star: number): MagicalReformStarLO | undefined => MagicalReformStarLO.get(star);

/** The skill that takes the place of a line's own. */
export const reformedSkill = (line: number, star: number): number | undefined =>
  skills(MagicalSkillMapLO.store, Number(line)).find(({ id }) => id === star)?.skill;

export const offeringOf = (row: MagicalSectionLO | undefined): Offering => readJson(row?.costs) ?? [];

export const isOffered = (offering: Offering, code: number, star: number): boolean =>
  offering.some(([color, stars]) => color === MagicalLO.get(Number(code))?.color && stars === star);

/** What comes next; nothing once the last star is there. */
export function dueReform(
  code: number,
  { reformLevel = 0, reformSection = 0, reformStar = 0 }: Reform,
): ReformStep | undefined {
  const star = reformStarRow(reformStar + 1);
  if (!star) return undefined;
  if (reformSectionRow(code, reformSection + 1)?.level === reformLevel) return ReformStep.Section;
  const isBroken = reformLevel > 0 && reformSectionRow(code, reformSection)?.level === reformLevel;
  return isBroken && star.section === reformSection ? ReformStep.Star : ReformStep.Level;
}

/** What the reform itself gives, by attribute. */
export function reformAttributes(code: number, { reformLevel = 0, reformSection = 0 }: Reform): Pair[] {
  const level = reformLevel ? reformLevelRow(code, reformLevel) : undefined;
  const section = reformSection ? reformSectionRow(code, reformSection) : undefined;
  const sums = new Map<number, number>();
  for (const [type, value] of [...readJson(level?.attr), ...readJson(section?.attr)]) {
    sums.set(type, (sums.get(type) ?? 0) + value);
  }
  return [...sums].sort(([a], [b]) => a - b);
}

/** What the reform's stars add to a value that the artifact gives. */
export const reformBonus = (value: number, { reformStar = 0 }: Reform): number =>
  Math.floor(value * ((reformStarRow(reformStar)?.attr ?? 0) / 100));

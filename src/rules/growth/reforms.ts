/**
 * The reform of magic artifacts that have all their stars: levels with breakthroughs between them, and stars after
 * some.
 */
import type { Pair } from '#config/column/columns';
import {
  MagicalArtifactUpgradeLO,
  MagicalLO,
  MagicalReformStarLO,
  MagicalSectionLO,
  MagicalSkillMapLO,
} from '#config/table/magicals';
import { MagicalType } from '#proxy/proto/MagicalProto';
import { readJson } from '#runtime/readJson';
import { groupBy } from './groupBy';
import { sumPairs } from './sumPairs';

/** An artifact's progress in its reform. */
export interface Reform {
  readonly reformLevel?: number;
  readonly reformSection?: number;
  readonly reformStar?: number;
}

export enum ReformStep {
  /** Costs items. */
  Level = 1,
  /** A breakthrough: costs other artifacts. */
  Section = 2,
  Star = 3,
}

/** Colour, stars and number of the artifacts that a breakthrough costs. */
type Offering = readonly (readonly [color: number, star: number, num: number])[];

const levels = groupBy<MagicalArtifactUpgradeLO>(({ code }) => code);
const sections = groupBy<MagicalSectionLO>(({ code }) => code);
const skills = groupBy<MagicalSkillMapLO>(({ code }) => code);

export const reformLevelRow = (code: number, level: number): MagicalArtifactUpgradeLO | undefined =>
  levels(MagicalArtifactUpgradeLO.store, code).find((row) => row.level === level);

export const reformSectionRow = (code: number, section: number): MagicalSectionLO | undefined =>
  sections(MagicalSectionLO.store, code).find(({ id }) => id === section);

/** Reform stars are the same for all artifacts. */
export const reformStarRow = (star: number): MagicalReformStarLO | undefined => MagicalReformStarLO.get(star);

/** The skill that replaces a line's own at this star of the reform. */
export const reformedSkill = (line: number, star: number): number | undefined =>
  skills(MagicalSkillMapLO.store, line).find(({ id }) => id === star)?.skill;

export const offeringOf = (row: MagicalSectionLO | undefined): Offering => readJson(row?.costs);

/** Materials can't be offered, whatever their colour. */
export function isOffered(offering: Offering, code: number, star: number): boolean {
  const row = MagicalLO.get(code);
  if (row?.type !== MagicalType.Normal) return false;
  return offering.some(([color, stars]) => color === row.color && stars === star);
}

/** The next step; undefined after the last star. */
export function dueReform(
  code: number,
  { reformLevel = 0, reformSection = 0, reformStar = 0 }: Reform,
): ReformStep | undefined {
  const star = reformStarRow(reformStar + 1);
  if (!star) return undefined;
  if (reformSectionRow(code, reformSection + 1)?.level === reformLevel) return ReformStep.Section;
  const isAfterBreak = reformLevel > 0 && reformSectionRow(code, reformSection)?.level === reformLevel;
  return isAfterBreak && star.section === reformSection ? ReformStep.Star : ReformStep.Level;
}

/** Attributes from the reform's level and section, added up. */
export function reformAttributes(code: number, { reformLevel = 0, reformSection = 0 }: Reform): Pair[] {
  const level = reformLevel ? reformLevelRow(code, reformLevel) : undefined;
  const section = reformSection ? reformSectionRow(code, reformSection) : undefined;
  const sums = sumPairs([...readJson(level?.attr), ...readJson(section?.attr)]);
  return [...sums].sort(([a], [b]) => a - b);
}

/** What the reform's stars add to one of the artifact's values. */
export const reformBonus = (value: number, { reformStar = 0 }: Reform): number =>
  Math.floor(value * ((reformStarRow(reformStar)?.attr ?? 0) / 100));

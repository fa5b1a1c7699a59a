/** Magic artifacts: how they grow, what each step costs, and what they give their wearers. */
import type { Pair } from '#config/column/columns';
import { ItemLO } from '#config/table/items';
import { MagicalLO, MagicalPositionAttrLO, MagicalUpgradeLO, MagicalUpstarLO } from '#config/table/magicals';
import { ColorType } from '#proxy/proto/CommonProto';
import { MagicalType } from '#proxy/proto/MagicalProto';
import { ItemType } from '#proxy/proto/PropProto';
import { readJson } from '#runtime/readJson';
import { groupBy } from './groupBy';
import { type Reform, reformAttributes, reformBonus, reformedSkill, reformSectionRow } from './reforms';
import { sumPairs } from './sumPairs';

/** The best quality of artifacts that can be fed to others, and the lowest that gains stars and engravings. */
const MAX_FOOD_COLOR = ColorType.EColorTypeOrange;
export const MIN_STAR_COLOR = ColorType.EColorTypeRed;
/** Maximum number of different things fed at once. */
export const MAX_FOOD_KINDS = 100;

/** One of an artifact's lines of attributes. An empty one has no id, but gains levels as well. */
export interface Line {
  readonly id: number;
  readonly level: number;
}

/** The members of an artifact that these rules need. Lines come with their places, from 1. */
export interface Artifact {
  readonly code: number;
  readonly level: number;
  readonly exp: number;
  readonly lines: Iterable<readonly [place: number, line: Line]>;
  readonly reform?: Reform;
}

const byLevel = <R extends { code: number; level: number }>() => {
  const group = groupBy<R>(({ code }) => code);
  return (rows: Iterable<R> & object, code: number, level: number) =>
    group(rows, code).find((row) => row.level === level);
};
const levelIn = byLevel<MagicalUpgradeLO>();
const lineIn = byLevel<MagicalUpstarLO>();
const placeIn = byLevel<MagicalPositionAttrLO>();
const levelsOf = groupBy<MagicalUpgradeLO>(({ code }) => code);
const placesOf = groupBy<MagicalPositionAttrLO>(({ code }) => code);

export const levelRow = (code: number, level: number) => levelIn(MagicalUpgradeLO.store, code, level);
/** What a line gives at one of its levels. */
export const lineRow = (id: number, level: number) => lineIn(MagicalUpstarLO.store, id, level);
/** What a place gives, whichever line it holds. */
export const placeRow = (place: number, level: number) => placeIn(MagicalPositionAttrLO.store, place, level);

const highest = (rows: readonly { level: number }[]) => Math.max(-1, ...rows.map(({ level }) => level));
export const topLevel = (code: number): number => highest(levelsOf(MagicalUpgradeLO.store, code));
export const topStar = (): number => highest(placesOf(MagicalPositionAttrLO.store, 1));

// --- levels ---

/** An artifact's level after feeding. */
export interface Fed {
  readonly level: number;
  /** Experience towards the next level. */
  readonly exp: number;
  /** Experience beyond the last level, which is lost. */
  readonly lost: number;
}

/** Computes an artifact's level and experience after feeding. */
export function feed({ code, level, exp }: Pick<Artifact, 'code' | 'level' | 'exp'>, gained: number): Fed {
  const top = topLevel(code);
  let [reached, rest] = [level, exp + gained];
  for (; reached < top; reached++) {
    const need = levelRow(code, reached + 1)?.exp ?? 0;
    if (rest < need) return { level: reached, exp: rest, lost: 0 };
    rest -= need;
  }
  return { level: reached, exp: 0, lost: rest };
}

/** Something that an artifact may be fed with. */
export interface Food {
  readonly code: number;
  readonly isInit: boolean;
  readonly heroUuid?: string;
}

const isUnused = ({ isInit, heroUuid }: Food) => isInit && !heroUuid;

export function canFeed(code: number, food: Food): boolean {
  const [row, eaten] = [MagicalLO.get(code), MagicalLO.get(food.code)];
  if (!row || !eaten || eaten.type === MagicalType.Star) return false;
  return isUnused(food) && eaten.color <= row.color && eaten.color <= MAX_FOOD_COLOR;
}

// --- stars ---

/** An artifact has as many stars as its lowest line. */
export const starOf = (lines: Iterable<Line>): number => Math.min(...[...lines].map(({ level }) => level));

/** A line's star costs star stones, or unused artifacts of the same name. */
export const canRaiseStar = (code: number, food: Food): boolean =>
  isUnused(food) && (MagicalLO.get(food.code)?.type === MagicalType.Star || food.code === code);

export const starCost = (place: number, level: number): number => placeRow(place, level)?.entityCost ?? 0;

// --- engraving ---

/** The line that an item engraves; undefined for other items. */
export function engravedBy(itemCode: number): number | undefined {
  const item = ItemLO.get(itemCode);
  if (item?.type !== ItemType.EPropTypeMagicalEngrave) return undefined;
  return readJson<readonly number[]>(item.effect)[0];
}

export const isSkillLine = ({ id, level }: Line): boolean => Boolean(id && lineRow(id, level)?.skill);

export enum Engraving {
  /** No place is empty: the player chooses one. */
  Free = 0,
  /** An empty place is used first. */
  Added = 1,
  /** An artifact has one skill at most, so the new one replaces it. */
  Skill = 2,
  /** The artifact has this line already. */
  Double = 3,
}

/** Where a line may be engraved: at one place alone, at any, or nowhere. */
export function engravingOf(
  lines: readonly (readonly [place: number, line: Line])[],
  id: number,
): { kind: Engraving; place?: number } {
  const find = (test: (line: Line) => boolean) => lines.find(([, line]) => test(line))?.[0];
  if (find((line) => line.id === id) !== undefined) return { kind: Engraving.Double };
  const skill = isSkillLine({ id, level: 0 }) ? find(isSkillLine) : undefined;
  if (skill !== undefined) return { kind: Engraving.Skill, place: skill };
  const free = find((line) => !line.id);
  return free === undefined ? { kind: Engraving.Free } : { kind: Engraving.Added, place: free };
}

// --- attributes and skills for the wearer ---

/** Attributes from the artifact's level. A record without a level counts as level 1. */
export const levelGifts = (code: number, level: number): readonly Pair[] =>
  readJson(levelRow(code, level || 1)?.attr);

/** Attributes from the stars of all places, added up. */
export function starGifts(lines: Artifact['lines']): Pair[] {
  const pairs = [...lines].flatMap(([place, { level }]) => {
    const [pair] = readJson(placeRow(place, level)?.attr) ?? [];
    return pair ? [pair] : [];
  });
  return [...sumPairs(pairs)].sort(([a], [b]) => a - b);
}

export function artifactAttributes({ code, level, lines, reform = {} }: Artifact): Pair[] {
  const ofLines = [...lines].flatMap(([, { id, level: star }]) => {
    const row = id ? lineRow(id, star) : undefined;
    return row && !row.skill ? readJson(row.attr).slice(0, 1) : [];
  });
  const all = [
    ...levelGifts(code, level),
    ...ofLines,
    ...starGifts(lines),
    ...reformAttributes(code, reform),
  ];
  return all.map(([type, value]) => [type, value + reformBonus(value, reform)]);
}

export function artifactSkills({ code, lines, reform = {} }: Artifact): number[] {
  const { reformSection = 0, reformStar = 0 } = reform;
  const ofLines = [...lines].flatMap(([, { id, level }]) => {
    const skill = id ? lineRow(id, level)?.skill : undefined;
    return skill ? (reformedSkill(id, reformStar) ?? skill) : [];
  });
  return [...ofLines, ...readJson(reformSectionRow(code, reformSection)?.exSkill)];
}

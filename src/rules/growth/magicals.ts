/** Magic artifacts: what they grow by, what each step takes, and what they give their wearer. */
import type { Pair } from '#config/column/columns';
import { ItemLO } from '#config/table/items';
import { MagicalLO, MagicalPositionAttrLO, MagicalUpgradeLO, MagicalUpstarLO } from '#config/table/magicals';
import { ColorType } from '#proxy/proto/CommonProto';
import { MagicalType } from '#proxy/proto/MagicalProto';
import { ItemType } from '#proxy/proto/PropProto';
import { readJson } from '#runtime/readJson';
import { groupBy } from './groupBy';
import { type Reform, reformAttributes, reformBonus, reformedSkill, reformSectionRow } from './reforms';

/** The best quality that others may be fed with, and the one from which on artifacts gain stars and engravings. */
export const BEST_FOOD = ColorType.EColorTypeOrange;
export const FIRST_FINE = ColorType.EColorTypeRed;
/** So many different things at once. */
export const MOST_FOOD = 100;

/** One of an artifact's lines. An empty one has no id, and grows all the same. */
export interface Line {
  readonly id: number;
  readonly level: number;
}

/** An artifact as far as these rules ask. Its lines stand by their places, from 1. */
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
    group(rows, Number(code)).find((row) => row.level === level);
};
const levelIn = byLevel<MagicalUpgradeLO>();
const lineIn = byLevel<MagicalUpstarLO>();
const placeIn = byLevel<MagicalPositionAttrLO>();
const levelsOf = groupBy<MagicalUpgradeLO>(({ code }) => code);
const placesOf = groupBy<MagicalPositionAttrLO>(({ code }) => code);

export const levelRow = (code: number, level: number) => levelIn(MagicalUpgradeLO.store, code, level);
/** What a line gives at one of its levels. */
export const lineRow = (id: number, level: number) => lineIn(MagicalUpstarLO.store, id, level);
/** What a place gives, whatever stands there. */
export const placeRow = (place: number, level: number) => placeIn(MagicalPositionAttrLO.store, place, level);

const highest = (rows: readonly { level: number }[]) => Math.max(-1, ...rows.map(({ level }) => level));
export const topLevel = (code: number): number => highest(levelsOf(MagicalUpgradeLO.store, Number(code)));
export const topStar = (): number => highest(placesOf(MagicalPositionAttrLO.store, 1));

// --- levels ---

export interface Fed {
  readonly level: number;
  /** Put into the next level. */
  readonly exp: number;
  /** Of no use: there is no further level. */
  readonly lost: number;
}

/** What becomes of an artifact that gets so much experience. */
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

const isPlain = ({ isInit, heroUuid }: Food) => isInit && !heroUuid;

export function canFeed(code: number, food: Food): boolean {
  const [row, eaten] = [MagicalLO.get(Number(code)), MagicalLO.get(Number(food.code))];
  if (!row || !eaten || eaten.type === MagicalType.Star) return false;
  return isPlain(food) && eaten.color <= row.color && eaten.color <= BEST_FOOD;
}

// --- stars ---

/** An artifact is as good as the least of its lines. */
export const starOf = (lines: Iterable<Line>): number => Math.min(...[...lines].map(({ level }) => level));

/** Star stones, and fresh artifacts of the same name, raise a line. */
export const canRaiseStar = (code: number, food: Food): boolean =>
  isPlain(food) &&
  (MagicalLO.get(Number(food.code))?.type === MagicalType.Star || Number(food.code) === Number(code));

export const starCost = (place: number, level: number): number => placeRow(place, level)?.entityCost ?? 0;

// --- engraving ---

/** The line that an item engraves; nothing for other items. */
export function engravedBy(itemCode: number): number | undefined {
  const item = ItemLO.get(itemCode);
  if (item?.type !== ItemType.EPropTypeMagicalEngrave) return undefined;
  return readJson<readonly number[]>(item.effect)[0];
}

export const isSkillLine = ({ id, level }: Line): boolean => Boolean(id && lineRow(id, level)?.skill);

export enum Engraving {
  /** The player chooses the place. */
  Free = 0,
  /** A free place comes first. */
  Added = 1,
  /** There is one skill at most, which makes room for the new one. */
  Skill = 2,
  /** It stands there already. */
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

// --- what the wearer has of it ---

/** What the artifact's level gives. One without a level counts as of the first. */
export const levelGifts = (code: number, level: number): readonly Pair[] =>
  readJson(levelRow(code, level || 1)?.attr) ?? [];

/** What the stars of all places give, by attribute. */
export function starGifts(lines: Artifact['lines']): Pair[] {
  const sums = new Map<number, number>();
  for (const [place, { level }] of lines) {
    const [pair] = readJson(placeRow(place, level)?.attr) ?? [];
    if (pair) sums.set(pair[0], (sums.get(pair[0]) ?? 0) + pair[1]);
  }
  return [...sums].sort(([a], [b]) => a - b);
}

export function artifactAttributes({ code, level, lines, reform = {} }: Artifact): Pair[] {
  const written = [...lines].flatMap(([, { id, level: star }]) => {
    const row = id ? lineRow(id, star) : undefined;
    return row && !row.skill ? (readJson(row.attr) ?? []).slice(0, 1) : [];
  });
  const all = [
    ...levelGifts(code, level),
    ...written,
    ...starGifts(lines),
    ...reformAttributes(code, reform),
  ];
  return all.map(([type, value]) => [type, value + reformBonus(value, reform)]);
}

export function artifactSkills({ code, lines, reform = {} }: Artifact): number[] {
  const { reformSection = 0, reformStar = 0 } = reform;
  const written = [...lines].flatMap(([, { id, level }]) => {
    const skill = id ? lineRow(id, level)?.skill : undefined;
    return skill ? (reformedSkill(id, reformStar) ?? skill) : [];
  });
  return [...written, ...(readJson(reformSectionRow(code, reformSection)?.exSkill) ?? [])];
}

import type { Pair } from '#config/column/columns';
import { GuildSkillLO } from '#config/table/guild';
import type { Profession } from '#proxy/proto/HeroProto';
import { readJson } from '#runtime/readJson';
import { remember } from '../growth/remember';

/** Levels by skill. */
type SkillLevels = Readonly<Record<number, number>>;

const keyOf = (profession: Profession, type: number, level: number) => `${profession}_${type}_${level}`;
const rowsByKey = remember(
  (store: typeof GuildSkillLO.store) =>
    new Map(store.getValues().map((row) => [keyOf(row.professionType, row.type, row.level), row])),
);

export const skillRow = (profession: Profession, type: number, level: number): GuildSkillLO | undefined =>
  rowsByKey(GuildSkillLO.store).get(keyOf(profession, type, level));

/** Whether the player has the skills that this one requires. */
export const isUnlocked = (row: GuildSkillLO, levels: SkillLevels): boolean =>
  readJson(row.condition).every(([type, level]) => (levels[type] ?? 0) >= level);

/** Attributes that all skills of a profession give its heroes. */
export const skillAttributes = (profession: Profession, levels: SkillLevels): Pair[] =>
  Object.entries(levels).flatMap(([type, level]) =>
    readJson<readonly Pair[]>(skillRow(profession, Number(type), level)?.attrAdd),
  );

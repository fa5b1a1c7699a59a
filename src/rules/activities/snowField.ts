import { activityRule, type Due } from './activityRule';
import { any, columns, gifts, help, list, type Read, record, row, whole } from './reading';

const config = columns(
  { price: gifts } /* of a snowball */,
  { levels: list(columns({ level: whole }, any, { points: whole } /* for a merge into it */)) },
  any,
  any,
  any,
  any,
  any,
  { help },
  any,
  any,
  {
    fields: list(
      columns(
        { code: whole },
        any,
        { gifts },
        { wanted: whole } /* level of the snowman that it asks for */,
        { size: row(whole, whole) } /* rows, columns */,
      ),
    ),
  },
);
const data = record({
  placeLevel: whole /* the field */,
  landInfo: list(columns({ place: whole } /* from 1 */, { level: whole }, any)),
  targeted: list(whole) /* fields whose reward was claimed */,
  maxLevel: whole,
  score: whole,
  /** When the activity ends: the snowflakes in the snowmen of a field that isn't completed. */
  melted: gifts,
});
/** Claim number of these snowflakes. */
export const MELTED_ID = 100;

export type SnowData = Read<typeof data>;

/** Two snowmen of one level merge into one of the next. Each field asks for a snowman of a certain level. */
export const snowField = activityRule(config, data, ({ fields }, { maxLevel, targeted, melted }) => {
  const reached = fields.filter(({ code, wanted }) => maxLevel >= wanted && !targeted.includes(code));
  const dues = reached.map(({ code, gifts }): Due => [code, gifts]);
  return melted.length ? [...dues, [MELTED_ID, melted]] : dues;
});

/** The action that a request asks for. */
export enum SnowDeed {
  Plant = 1,
  Merge = 2,
  MergeAll = 3,
  Claim = 6,
}

/** The level at each place of a field; 0: empty. */
export function levelsOf({ landInfo }: Pick<SnowData, 'landInfo'>, places: number): number[] {
  const levels = Array.from({ length: places }, () => 0);
  for (const { place, level } of landInfo) if (place >= 1 && place <= places) levels[place - 1] = level;
  return levels;
}

/** The place of a snowman that stays, and that of the one that is moved onto it. Places count from 0. */
export type SnowPair = readonly [keep: number, move: number];

/** Pairs up snowmen of the same level, the first with the last. Those of the wanted level are left alone. */
export function pairsOf(levels: readonly number[], wanted: number): SnowPair[] {
  const used = new Set<number>();
  return levels.flatMap((level, keep): SnowPair[] => {
    if (!level || level === wanted || used.has(keep)) return [];
    used.add(keep);
    const move = levels.findLastIndex((other, place) => other === level && !used.has(place));
    if (move < 0) return [];
    used.add(move);
    return [[keep, move]];
  });
}

import { activityRule } from './activityRule';
import { any, columns, gifts, list, type Read, record, row, whole } from './reading';

const config = columns(
  { price: gifts } /* of a snowball */,
  { levels: list(columns({ level: whole }, any, { points: whole } /* for a merge into it */)) },
  any,
  any,
  any,
  any,
  any,
  { help: any },
  any,
  any,
  {
    fields: list(
      columns(
        { code: whole },
        any,
        { gifts },
        { wanted: whole } /* the snowman's level */,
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
});

export type SnowConfig = Read<typeof config>;
export type SnowData = Read<typeof data>;

/** Snowmen of one level become one of the next. Each field wants one of a certain level, and then leads to the next field. */
export const snowField = activityRule(config, data, ({ fields }, { maxLevel, targeted }) =>
  fields
    .filter(({ code, wanted }) => maxLevel >= wanted && !targeted.includes(code))
    .map(({ code, gifts }) => [code, gifts]),
);

/** What is asked for. */
export enum SnowDeed {
  Plant = 1,
  Merge = 2,
  MergeAll = 3,
  Claim = 6,
}

/** The level on each place of a field; 0: it is empty. */
export function levelsOf({ landInfo }: Pick<SnowData, 'landInfo'>, places: number): number[] {
  const levels = Array.from({ length: places }, () => 0);
  for (const { place, level } of landInfo) if (place >= 1 && place <= places) levels[place - 1] = level;
  return levels;
}

/** Places from 0: who stays, and who comes to him. */
export type SnowPair = readonly [keep: number, move: number];

/** Everybody who has a partner, the first with the last. Whoever is wanted stays as he is. */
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

import { activityRule } from './activityRule';
import { any, columns, gifts, list, type Read, record, text, whole } from './reading';

/** Rewards for reaching the marks. */
const tiers = list(columns(any, { mark: whole }, { gifts }));
const tips = list(columns({ words: text }));
const best = record({ hGrade: whole /* points of the best run */ });

/** Rules of the throwing game: misses that end a run, throws until a large one comes, and the points of that one. */
export const MOON = { lives: 3, large: 5, largePoints: 2 } as const;

/** Games of skill that reward the best run of a day. */
export const dailyRuns = activityRule(columns({ tiers }, { game: columns({ tips }) }), best);

const jumpGame = columns(
  { blocks: list(columns(any, any, any, { weight: whole } /* in ten-thousandths */)) } /* by their kinds */,
  any,
  { middlePoints: whole } /* for the middle of a block */,
  { points: whole } /* elsewhere on it */,
  { doubleFactor: whole } /* of the points on a double block */,
  any,
  { tips },
);
export type JumpGame = Read<typeof jumpGame>;

/** The game of jumping from block to block rewards the best run of all days. */
export const jumpRuns = activityRule(columns({ tiers }, { game: jumpGame }), best);

/** A hint that is shown before a run. */
export type RunTip = Read<typeof tips>[number];

import { activityRule } from './activityRule';
import { any, columns, gifts, list, type Read, record, text, whole } from './reading';

/** What each mark brings. */
const tiers = list(columns(any, { mark: whole }, { gifts }));
const tips = list(columns({ words: text }));
const best = record({ hGrade: whole /* the best run so far */ });

/** Throwing to the moon: misses in a run; after how many throws a large one comes, and its points. */
export const MOON = { lives: 3, large: 5, largePoints: 2 } as const;

/** Games of skill that pay by the best run of a day. */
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

/** Jumping from block to block pays by the best run of all. */
export const jumpRuns = activityRule(columns({ tiers }, { game: jumpGame }), best);

/** What the player should know before a run. */
export type RunTip = Read<typeof tips>[number];

/** One of the marks along the track. */
export type RunTier = Read<typeof tiers>[number];

import { activityRule } from './activityRule';
import { any, gifts, list, type Read, record, row, text, whole } from './reading';

/** What each mark brings. */
const tiers = list(row(any, whole /* mark */, gifts));
const tips = list(row(text));
const best = record({ hGrade: whole /* the best run so far */ });

/** Throwing to the moon: misses in a run; after how many throws a large one comes, and its points. */
export const MOON = { lives: 3, large: 5, largePoints: 2 } as const;

/** Games of skill that pay by the best run of a day. */
export const dailyRuns = activityRule(row(tiers, row(tips)), best);

const jumpGame = row(
  list(row(any, any, any, whole /* weight, in ten-thousandths */)) /* kinds of blocks */,
  any /* distances */,
  whole /* points in the middle of a block */,
  whole /* points elsewhere on it */,
  whole /* how many times as much on a double block */,
  any /* ice */,
  tips,
);
export type JumpGame = Read<typeof jumpGame>;

/** Jumping from block to block pays by the best run of all. */
export const jumpRuns = activityRule(row(tiers, jumpGame), best);

/** One of the marks along the track. */
export type RunTier = Read<typeof tiers>[number];

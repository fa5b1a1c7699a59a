import { UnlockLO } from '#config/table/guide';
import { HangUpLO } from '#config/table/hangUp';
import { Feature, UnlockType } from '#proxy/proto/CommonProto';
import { readJson } from '#runtime/readJson';
import { casual, drifter, eager, type Habits } from './habits';
import { Traveller } from './Traveller';
import { boredom, playDays } from './weeks';

const HOUR = 60;
const DAY = 24 * HOUR;
const WEEK = 7 * DAY;

/** Stages after which something opens or is celebrated, with the minute at which each player should pass them. */
const milestones: readonly (readonly [Habits, readonly (readonly [stage: number, minutes: number])[]])[] = [
  [
    eager,
    [
      [6, 3],
      [10, 5],
      [16, 11],
      [30, 25],
      [50, HOUR],
      [69, DAY],
      [94, 2 * DAY],
      [109, 3 * DAY],
      [129, 5 * DAY],
      [146, WEEK],
      [197, 2 * WEEK],
      [243, 3 * WEEK],
      [290, 4 * WEEK],
      [316, 5 * WEEK],
      [350, 6 * WEEK],
    ],
  ],
  [
    casual,
    [
      [6, 3],
      [10, 6],
      [43, DAY],
      [68, 2 * DAY],
      [88, 3 * DAY],
      [113, 5 * DAY],
      [138, WEEK],
      [187, 2 * WEEK],
      [232, 3 * WEEK],
      [266, 4 * WEEK],
      [291, 5 * WEEK],
      [338, 6 * WEEK],
    ],
  ],
  [
    drifter,
    [
      [6, 3],
      [10, 6],
      [16, 13],
      [41, DAY],
      [64, 2 * DAY],
      [82, 3 * DAY],
      [100, 5 * DAY],
      [118, WEEK],
      [157, 2 * WEEK],
      [194, 3 * WEEK],
      [234, 4 * WEEK],
      [257, 5 * WEEK],
      [290, 6 * WEEK],
    ],
  ],
];
/** Accepted difference from the planned stage, as a part of it. */
const TOLERANCE = 1 / 5;
/** Maximum minutes that a player may need for a stage. */
const MAX_WAIT = 4 * DAY;

/**
 * Simulates players of three habits with each random generator, and lists where the game bores or stops them.
 * `newRandoms` is called for each habit, so that all have the same luck.
 */
export function obstacles(newRandoms: () => readonly (() => number)[], days: number): string[] {
  return milestones.flatMap(([habits, stages]) => {
    const lives = new Map(
      newRandoms().map((random) => {
        const player = new Traveller(habits, random);
        return [player, playDays(player, days)] as const;
      }),
    );
    const players = [...lives.keys()];
    const faults = stages
      .filter(([, minutes]) => minutes <= days * DAY)
      .flatMap(([stage, minutes]) => missed(players, stage, minutes));
    return [...faults, ...players.flatMap(standstills), ...boredom(habits, lives)].map(
      (fault) => `the ${habits.name} player ${fault}`,
    );
  });
}

/** Compares the stage that the median player has passed by this minute with the plan. */
function missed(players: readonly Traveller[], stage: number, minutes: number): string[] {
  const reached = players
    .map(({ passedAt }) => passedAt.filter((at) => at <= minutes).length - 1)
    .sort((a, b) => a - b)[players.length >> 1];
  const isNear = Math.abs(reached - stage) <= Math.max(2, stage * TOLERANCE);
  return isNear ? [] : [`has passed stage ${reached} after ${minutes} minutes, not ${stage}`];
}

/** Stages that took the player too long, including the current one. */
export function standstills({ passedAt, minutes }: Traveller): string[] {
  const isDone = passedAt.length > HangUpLO.store.length;
  return [...passedAt, ...(isDone ? [] : [minutes])].flatMap((at, stage, all) =>
    stage && at - all[stage - 1] > MAX_WAIT
      ? [`cannot pass stage ${stage} within ${(MAX_WAIT / DAY).toFixed()} days`]
      : [],
  );
}

/** Features that no stage opens. */
export function unreachableFeatures(): string[] {
  const last = HangUpLO.store.length;
  return UnlockLO.store
    .getValues()
    .filter(({ condition }) => {
      const [kind, stage] = readJson<readonly number[]>(condition);
      return kind !== UnlockType.HangUpSection || stage > last;
    })
    .map(({ id }) => `${Feature[id] ?? id} never opens`);
}

import { HangUpLO } from '#config/table/hangUp';
import { Attr } from '#proxy/proto/BattleProto';
import type { FighterSetup } from '../fight/types';
import { POT_LIMIT } from './earnings';

/** The team's position in the adventure: a stage and one of its rounds, both from 1. */
export interface Stand {
  readonly stage: number;
  readonly round: number;
}

/** Number of rounds in a stage; 0 after the last stage. */
export const roundsOf = (stage: number): number => HangUpLO.get(stage)?.round?.length ?? 0;

/** A boss stage has a single round, all others have several. */
export const isBossStage = (stage: number): boolean => roundsOf(stage) === 1;

/** In the very first fight the summoner is alone: taps win it, and then the first heroes join. */
export const isAlone = ({ stage, round }: Stand): boolean => stage === 1 && round === 1;

export const isLastRound = ({ stage, round }: Stand): boolean => round >= roundsOf(stage);

/** The next round, or the next stage. The last stage begins again after its last round. */
export function afterWin(stand: Stand): Stand {
  if (!isLastRound(stand)) return { stage: stand.stage, round: stand.round + 1 };
  return { stage: HangUpLO.get(stand.stage + 1) ? stand.stage + 1 : stand.stage, round: 1 };
}

/** A defeat leads back to the stage's first round. A boss sends the team back to the previous stage. */
export const afterDefeat = ({ stage }: Stand): Stand => ({
  stage: isBossStage(stage) ? Math.max(1, stage - 1) : stage,
  round: 1,
});

/** Seconds that the team needs for a stage while the player is away. */
const SECONDS_PER_STAGE = 600;
/** Number of defeats after which it rests for an hour. */
const DEFEATS_UNTIL_REST = 2;
const HOUR = 3600;
/**
 * Strength that the team gains with each hour at a stage that it can't pass, up to the pot's limit: after a night it
 * has moved on.
 */
const HOURLY_GAIN = 0.025;

/** The same fighters at full life, with attack, life and defence multiplied by `factor`. */
export function strengthened(team: readonly FighterSetup[], factor: number): FighterSetup[] {
  return team.map((fighter) => {
    const raised = [Attr.Atk, Attr.Life, Attr.Defence].map((attr) => [
      attr,
      Math.round((fighter.attributes[attr] ?? 0) * factor),
    ]);
    return {
      ...fighter,
      attributes: { ...fighter.attributes, ...Object.fromEntries(raised) },
      life: undefined,
    };
  });
}

interface Absence {
  readonly stand: Stand;
  /** The stages passed for the first time, in their order. */
  readonly passed: readonly number[];
}

/**
 * Plays the adventure while the player is away. `best` is the highest stage ever passed. `wins` fights a
 * whole stage, without taps, with a team whose attributes are multiplied by `strength`.
 */
export function fightOnAlone(...what: Parameters<typeof fightAloneInSteps>): Absence {
  const steps = fightAloneInSteps(...what);
  let step = steps.next();
  while (!step.done) step = steps.next();
  return step.value;
}

/**
 * Does the work of `fightOnAlone` and yields after each stage, since a long absence takes a while to compute. After
 * `limit` seconds the team gives up at a stage that it can't pass.
 */
export function* fightAloneInSteps(
  start: Stand,
  best: number,
  seconds: number,
  wins: (stage: number, strength: number) => boolean,
  limit = POT_LIMIT,
): Generator<void, Absence> {
  const passed: number[] = [];
  let stage = start.stage;
  let defeats = 0;
  let furthest = best;
  let lastProgress = 0;
  for (let time = SECONDS_PER_STAGE; time <= seconds; time += SECONDS_PER_STAGE) {
    const hours = Math.floor(Math.min(limit, time - lastProgress) / HOUR);
    const isWon = wins(stage, 1 + HOURLY_GAIN * hours);
    yield;
    if (isWon && stage > furthest) {
      passed.push(stage);
      furthest = stage;
      lastProgress = time;
    }
    const next = isWon ? afterWin({ stage, round: roundsOf(stage) }) : afterDefeat({ stage, round: 1 });
    if (isWon && next.stage === stage) break;
    stage = next.stage;
    if (isWon || ++defeats % DEFEATS_UNTIL_REST) continue;
    if (time > limit) break;
    time += HOUR;
  }
  return { stand: stage === start.stage ? start : { stage, round: 1 }, passed };
}

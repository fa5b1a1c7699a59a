import { HangUpLO } from '#config/table/hangUp';
import { Attr } from '#proxy/proto/BattleProto';
import type { FighterSetup } from '../fight/types';
import { POT_LIMIT } from './earnings';

/** Where the team stands: a stage, and a round of it, from 1. */
export interface Stand {
  readonly stage: number;
  readonly round: number;
}

const roundsOf = (stage: number): number => HangUpLO.get(stage)?.round?.length ?? 0;

/** A boss stands alone in his stage; all others have rounds. */
export const isBossStage = (stage: number): boolean => roundsOf(stage) === 1;

/** The very first fight is the summoner's: taps alone win it, and then his friends join him. */
export const isAlone = ({ stage, round }: Stand): boolean => stage === 1 && round === 1;

export const isLastRound = ({ stage, round }: Stand): boolean => round >= roundsOf(stage);

/** The next round, or the next stage. After the last stage it begins again. */
export function afterWin(stand: Stand): Stand {
  if (!isLastRound(stand)) return { stage: stand.stage, round: stand.round + 1 };
  return { stage: HangUpLO.get(stand.stage + 1) ? stand.stage + 1 : stand.stage, round: 1 };
}

/** A stage starts again from its first round. A boss sends the team back to the stage before him. */
export const afterDefeat = ({ stage }: Stand): Stand => ({
  stage: isBossStage(stage) ? Math.max(1, stage - 1) : stage,
  round: 1,
});

/** Left to itself, the team needs so many seconds for a stage … */
const SECONDS_PER_STAGE = 600;
/** … and after so many defeats it rests for an hour. */
const DEFEATS = 2;
const HOUR = 3600;
/**
 * A stage that holds it up gets easier by this with each hour, as long as the pot fills: after a night the team has moved
 * on. Its player will make far more of what the pot holds.
 */
const EASIER = 0.025;

/** Fighters who are so many times as strong as they were. */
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

export interface Absence {
  readonly stand: Stand;
  /** The stages that were passed for the first time, in their order. */
  readonly passed: readonly number[];
}

/**
 * What the team does while its player is away. `best` is the last stage that it has ever passed. `wins` fights a
 * whole stage out, without taps, with a team whose attributes are so many times as high as usual.
 */
export function fightOnAlone(...what: Parameters<typeof fightAloneInSteps>): Absence {
  const steps = fightAloneInSteps(...what);
  let step = steps.next();
  while (!step.done) step = steps.next();
  return step.value;
}

/**
 * The same, a stage a step: a long absence takes a while. After `limit` seconds the team gives up at a stage that holds
 * it up.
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
  let since = 0;
  for (let time = SECONDS_PER_STAGE; time <= seconds; time += SECONDS_PER_STAGE) {
    const hours = Math.floor(Math.min(limit, time - since) / HOUR);
    const isWon = wins(stage, 1 + EASIER * hours);
    yield;
    if (isWon && stage > furthest) {
      passed.push(stage);
      furthest = stage;
      since = time;
    }
    const next = isWon ? afterWin({ stage, round: roundsOf(stage) }) : afterDefeat({ stage, round: 1 });
    if (isWon && next.stage === stage) break;
    stage = next.stage;
    if (isWon || ++defeats % DEFEATS) continue;
    if (time > limit) break;
    time += HOUR;
  }
  return { stand: stage === start.stage ? start : { stage, round: 1 }, passed };
}

import { constNumber } from '#config/constants';
import { WarPhase } from '#proxy/proto/GuildProto';
import { DAY, midnight } from '../days';
import { periodAt } from '../world/index';

const MINUTE = 60;

/** Phases at the beginning of a league, with their seconds. */
const OPENING = [
  [WarPhase.Close, 10 * MINUTE],
  [WarPhase.ZoneMatch, 2 * MINUTE],
] as const;
/** Phases of each round, with their seconds. */
const ROUND = [
  [WarPhase.GuildMatch, MINUTE],
  [WarPhase.Adjust, 10 * MINUTE],
  [WarPhase.LockTeam, MINUTE],
  [WarPhase.Battle, 6 * MINUTE],
  [WarPhase.Account, 3 * MINUTE],
  [WarPhase.Relax, 3 * MINUTE],
] as const;

/** For testing: seconds that replace the length of every phase. */
export const warPace: { phase: number | undefined } = { phase: undefined };

/** The midnight from which the leagues are counted. */
const ORIGIN = midnight(DAY);

interface PhaseTime {
  readonly status: WarPhase;
  /** Start and end in server time. */
  readonly startDt: number;
  readonly endDt: number;
}

export interface RoundTimes {
  readonly roundNum: number;
  readonly sInfos: readonly PhaseTime[];
}

/** A league's timetable. The next one begins as it ends. */
export interface LeagueTimes {
  readonly start: number;
  readonly end: number;
  readonly rounds: readonly RoundTimes[];
}

const roundsOfLeague = (): number => constNumber('GuildWarRoundNum', 7);

type Lengths = readonly (readonly [WarPhase, number])[];
const lengthOf = (phases: Lengths) =>
  phases.reduce((sum, [, seconds]) => sum + (warPace.phase ?? seconds), 0);

export function timesFrom(start: number): LeagueTimes {
  let dt = start;
  const inTurn = (phases: Lengths) =>
    phases.map(([status, seconds]): PhaseTime => {
      const startDt = dt;
      dt += warPace.phase ?? seconds;
      return { status, startDt, endDt: dt };
    });
  const rounds = Array.from({ length: roundsOfLeague() }, (_, i) => ({
    roundNum: i + 1,
    sInfos: [...(i ? [] : inTurn(OPENING)), ...inTurn(ROUND)],
  }));
  return { start, end: dt, rounds };
}

/** The timetable of the league at a moment. Leagues follow each other without a gap; `shift` moves their starts. */
export function timesAt(now: number, shift = 0): LeagueTimes {
  const length = lengthOf(OPENING) + roundsOfLeague() * lengthOf(ROUND);
  return timesFrom(periodAt({ first: ORIGIN + shift, length, rest: 0 }, now).start);
}

export const phaseOf = ({ sInfos }: RoundTimes, wanted: WarPhase): PhaseTime =>
  sInfos.find(({ status }) => status === wanted) as PhaseTime;

/** The round and the phase at a moment. */
export function momentIn({ rounds }: LeagueTimes, now: number): { round: RoundTimes; phase: PhaseTime } {
  const round = rounds.findLast(({ sInfos }) => sInfos[0].startDt <= now) ?? rounds[0];
  return { round, phase: round.sInfos.findLast(({ startDt }) => startDt <= now) ?? round.sInfos[0] };
}

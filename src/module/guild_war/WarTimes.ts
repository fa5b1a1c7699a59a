import { TimerManager } from '#core/utils/time/TimerManager';
import { WarPhase } from '#proxy/proto/GuildProto';
import {
  type RoundStatusInfo_GuildWar_S2C,
  type RouteBattleRecord_GuildWar_S2C,
  StatusInfo_GuildWar_S2C,
} from '#proxy/proto/GuildWarProto';

type Round = RoundStatusInfo_GuildWar_S2C;

/** The time before the first round, or after the last one. */
const closed = (startDt: number, endDt: number) =>
  Object.assign(new StatusInfo_GuildWar_S2C(), { status: WarPhase.Close, startDt, endDt });

/** Seconds by which the client may be ahead of the server, which would still answer as in the phase before. */
const CLOCK_LEAD = 1;

export const warNow = (): number => Math.floor(TimerManager.getServerTime());

/** Start of a round, which tells it from the rounds of the same number in other leagues. */
export const roundId = (round: Round | undefined): number => round?.sInfos[0]?.startDt ?? 0;

/** Whether a road's last duel is over, or there was none. */
export const isFoughtOut = ({ records }: RouteBattleRecord_GuildWar_S2C): boolean =>
  (records.at(-1)?.battleDt ?? 0) <= warNow();

/** When each phase of the league's rounds begins and ends. */
export class WarTimes {
  constructor(private readonly rounds: readonly Round[] = []) {}

  get isKnown(): boolean {
    return this.rounds.length > 0;
  }

  round(number: number): Round | undefined {
    return this.rounds.find(({ roundNum }) => roundNum === number);
  }

  /** The latest round that has begun at this time. */
  roundAt(time: number): Round | undefined {
    return this.rounds.findLast((round) => roundId(round) <= time) ?? this.rounds[0];
  }

  /** The phase that the server has reached as well. Requests for a new phase's data wait for it. */
  get reachedPhase(): StatusInfo_GuildWar_S2C {
    return this.phaseAt(warNow() - CLOCK_LEAD);
  }

  /**
   * A phase lasts until the next one begins, as the timetable may leave gaps between them. After the last round it is the
   * entry phase of the next league, whose timetable isn't known yet.
   */
  phaseAt(time: number): StatusInfo_GuildWar_S2C {
    const phases = this.rounds.flatMap(({ sInfos }) => [...sInfos]);
    const [start, end] = [phases[0]?.startDt ?? 0, phases.at(-1)?.endDt ?? 0];
    if (time >= end) return closed(end, end);
    return phases.findLast(({ startDt }) => startDt <= time) ?? closed(0, start);
  }
}

import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { WarPhase } from '#proxy/proto/GuildProto';
import { GuildWarModule } from './GuildWarModule';
import { ROUTES } from './types/GuildWarType';
import { isFoughtOut, roundId } from './WarTimes';

/** Key under which the device stores the round whose result the player saw last. */
const CACHE_KEY = 'GuildWarResultViewCache';

export interface SeenResult {
  readonly round: number;
  /** Start of the round, which tells it from the round of the same number in another league. */
  readonly startDt: number;
  /** Whether the result has been shown. */
  readonly isOpen: boolean;
}

const roundOf = (round: number): SeenResult => ({
  round,
  startDt: roundId(GuildWarModule.Ins.getRoundDtsByRound(round)),
  isOpen: false,
});

/** The round whose result the player hasn't seen yet, if there is one. */
export function unseenResult(): SeenResult | undefined {
  const store = GuildWarModule.Ins;
  const current = store.curRoundPhaseTiemInfo;
  if (!current) return undefined;
  const { roundNum } = current;
  const phase = store.getCurPhaseInfo().status;
  const seen = UserCacheMgr.Ins.getData<SeenResult>(CACHE_KEY);
  const isOf = (round: SeenResult) => seen?.round === round.round && seen.startDt === round.startDt;
  const currentRound = roundOf(roundNum);
  const lastRound = roundNum > 1 ? roundOf(roundNum - 1) : undefined;
  // The last round's result can be seen until the next battle begins.
  if (lastRound && phase < WarPhase.Battle)
    return isOf(currentRound) || (isOf(lastRound) && seen?.isOpen) ? undefined : lastRound;
  if (phase < WarPhase.Battle || (isOf(currentRound) && seen?.isOpen)) return undefined;
  const isDecided = phase > WarPhase.Battle || store.myRecords.filter(isFoughtOut).length === ROUTES.length;
  return isDecided ? currentRound : undefined;
}

export function noteSeen({ round, startDt }: SeenResult): void {
  UserCacheMgr.Ins.saveData(CACHE_KEY, { round, startDt, isOpen: true });
}

import { BattleOutcome } from '#proxy/proto/BattleProto';
import type { BattleRecord_GuildWar_S2C, RouteInfo_GuildWar_S2C } from '#proxy/proto/GuildWarProto';
import { GuildModule } from '../guild/GuildModule';
import { GuildWarModule } from './GuildWarModule';

/** Points that each fighter starts with: a victory or a draw costs one, a defeat all that are left. */
const POINTS_PER_FIGHTER = 3;
/** Seconds for which a duel's result is shown. */
const RESULT_DURATION = 5;

const isOn = (routes: Iterable<RouteInfo_GuildWar_S2C> | undefined, playerId: number) =>
  [...(routes ?? [])].some(({ entities }) =>
    entities.some(({ baseInfo }) => baseInfo?.playerId === playerId),
  );

/** Whether a player fights for our guild, even if they have left it since signing up. */
export function isOurs(playerId: number): boolean {
  const { self, opponent } = GuildWarModule.Ins;
  if (isOn(self?.routes, playerId)) return true;
  return !isOn(opponent?.routes, playerId) && GuildModule.Ins.getMemberByPlayerId(playerId) !== undefined;
}

export interface DuelState {
  /** Points left on the road: ours and theirs. */
  readonly points: readonly [number, number];
  /** Player ids of the current or latest duel, ours first. */
  readonly fighters?: readonly [number, number];
  /** Result for our fighter; undefined while they fight. */
  readonly result?: BattleOutcome;
}

/** State of a road at the time `now`. `counts`: number of fighters on our and on the opponent's side. */
export function duelState(
  counts: readonly [number, number],
  records: Iterable<BattleRecord_GuildWar_S2C>,
  now: number,
  isOwn: (playerId: number) => boolean = isOurs,
): DuelState {
  const pointsLeft = [counts[0] * POINTS_PER_FIGHTER, counts[1] * POINTS_PER_FIGHTER];
  const current = [POINTS_PER_FIGHTER, POINTS_PER_FIGHTER];
  const pay = (side: 0 | 1, points: number) => {
    pointsLeft[side] -= points;
    current[side] -= points;
    // The next fighter starts with full points.
    if (current[side] <= 0) current[side] = POINTS_PER_FIGHTER;
  };
  for (const { challenger, beChallenger, battleDt, result } of records) {
    const isChallenger = isOwn(challenger);
    const isWon = (result === BattleOutcome.EBattleResultWin) === isChallenger;
    const isDrawn = result === BattleOutcome.EBattleResultDraw;
    if (battleDt < now) {
      pay(0, isWon || isDrawn ? 1 : current[0]);
      pay(1, !isWon || isDrawn ? 1 : current[1]);
    }
    if (battleDt + RESULT_DURATION < now) continue;
    const ownResult = isWon ? BattleOutcome.EBattleResultWin : BattleOutcome.EBattleResultLose;
    return {
      points: [pointsLeft[0], pointsLeft[1]],
      fighters: isChallenger ? [challenger, beChallenger] : [beChallenger, challenger],
      result: battleDt > now ? undefined : isDrawn ? BattleOutcome.EBattleResultDraw : ownResult,
    };
  }
  return { points: [pointsLeft[0], pointsLeft[1]] };
}

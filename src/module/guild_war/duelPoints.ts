import { BattleOutcome } from '#proxy/proto/BattleProto';
import type { BattleRecord_GuildWar_S2C, RouteInfo_GuildWar_S2C } from '#proxy/proto/GuildWarProto';
import { GuildModule } from '../guild/GuildModule';
import { GuildWarModule } from './GuildWarModule';

/** What each fighter brings to his road: a victory or a draw costs him one, a defeat all that he has left. */
const POINTS = 3;
/** Seconds for which a duel's result stays in sight. */
const SHOWN = 5;

const isOn = (routes: Iterable<RouteInfo_GuildWar_S2C> | undefined, playerId: number) =>
  [...(routes ?? [])].some(({ entities }) =>
    entities.some(({ baseInfo }) => baseInfo?.playerId === playerId),
  );

/** Whether somebody fights for us, wherever he has gone since he enrolled. */
export function isOurs(playerId: number): boolean {
  const { self, opponent } = GuildWarModule.Ins;
  if (isOn(self?.routes, playerId)) return true;
  return !isOn(opponent?.routes, playerId) && GuildModule.Ins.getMemberByPlayerId(playerId) !== undefined;
}

export interface DuelState {
  /** Points left on the road: ours and theirs. */
  readonly points: readonly [number, number];
  /** The ids of those who fight or have just fought, ours first. */
  readonly fighters?: readonly [number, number];
  /** Ours; nothing while they fight. */
  readonly result?: BattleOutcome;
}

/** How a road stands at that moment, where so many fighters had come to it on either side. */
export function duelState(
  counts: readonly [number, number],
  records: Iterable<BattleRecord_GuildWar_S2C>,
  now: number,
  isOwn: (playerId: number) => boolean = isOurs,
): DuelState {
  const left = [counts[0] * POINTS, counts[1] * POINTS];
  const current = [POINTS, POINTS];
  const pay = (side: 0 | 1, points: number) => {
    left[side] -= points;
    current[side] -= points;
    // The next one comes with all of his.
    if (current[side] <= 0) current[side] = POINTS;
  };
  for (const { challenger, beChallenger, battleDt, result } of records) {
    const isChallenger = isOwn(challenger);
    const isWon = (result === BattleOutcome.EBattleResultWin) === isChallenger;
    const isDrawn = result === BattleOutcome.EBattleResultDraw;
    if (battleDt < now) {
      pay(0, isWon || isDrawn ? 1 : current[0]);
      pay(1, !isWon || isDrawn ? 1 : current[1]);
    }
    if (battleDt + SHOWN < now) continue;
    const own = isWon ? BattleOutcome.EBattleResultWin : BattleOutcome.EBattleResultLose;
    return {
      points: [left[0], left[1]],
      fighters: isChallenger ? [challenger, beChallenger] : [beChallenger, challenger],
      result: battleDt > now ? undefined : isDrawn ? BattleOutcome.EBattleResultDraw : own,
    };
  }
  return { points: [left[0], left[1]] };
}

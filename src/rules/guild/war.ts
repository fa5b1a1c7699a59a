import type { Triple } from '#config/column/columns';
import { constAmounts, constJson } from '#config/constants';
import { BattleOutcome } from '#proxy/proto/BattleProto';

/** Number of guilds in a zone. Each of them fights all others. */
export const WAR_ZONE = 8;
/** Number of duels that a fighter can win before the next one takes over. After a defeat that happens at once. */
export const WAR_POINTS = 3;
/** Points for a guild that wins a round, besides one for each road that it has won. */
export const WAR_VICTORY = 3;
/** Hour of the day at which the rewards are mailed. */
export const WAR_POST = 21;

const outcomeRewards: Readonly<Record<BattleOutcome, string>> = {
  [BattleOutcome.EBattleResultWin]: 'GuildWarWinRewards',
  [BattleOutcome.EBattleResultDraw]: 'GuildWarDrawRewards',
  [BattleOutcome.EBattleResultLose]: 'GuildWarLoseRewards',
};

/** A player's rewards for a round: those for its outcome, then those for the number of roads that the guild has won. */
export function roundRewards(outcome: BattleOutcome, roadsWon: number): Triple[] {
  const roads = constJson<readonly (readonly Triple[])[]>('GuildWarBreakRewards');
  return [...constAmounts(outcomeRewards[outcome]), ...(roads[roadsWon - 1] ?? [])];
}

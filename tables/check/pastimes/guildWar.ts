import { constAmounts, constJson } from '#config/constants';
import { Feature } from '#proxy/proto/CommonProto';
import { RankingType } from '#proxy/proto/RankingProto';
import type { Amount } from '#server/game/entities';
import { rankReward } from '#server/game/rankings/rankRewards';
import { pastime } from '../pastime';

/** Ranks of the player's guild and of the player himself in a league of eight guilds. */
const [GUILD_RANK, PLAYER_RANK] = [4, 40];
/** Three rounds a day, each in another league: the constant with the rewards of the outcome, and the roads won. */
const rounds = [
  ['GuildWarWinRewards', 2],
  ['GuildWarLoseRewards', 1],
  ['GuildWarLoseRewards', 0],
] as const;

/** The player gets the evening's rewards on the next day. */
export default pastime(Feature.GuildWar, (player) => {
  let { day } = player;
  return () => {
    if (day === player.day) return;
    day = player.day;
    for (const [outcome, won] of rounds) {
      const roads = constJson<readonly (readonly Amount[])[]>('GuildWarBreakRewards')[won - 1] ?? [];
      player.wallet.add([...constAmounts(outcome), ...roads]);
      player.wallet.add(rankReward(RankingType.RankingTypeGuildWarScore, GUILD_RANK));
      player.wallet.add(rankReward(RankingType.RankingTypeGuildWarPlayer, PLAYER_RANK));
    }
  };
});

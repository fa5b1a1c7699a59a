import { BattleOutcome } from '#proxy/proto/BattleProto';
import { Feature } from '#proxy/proto/CommonProto';
import { RankingType } from '#proxy/proto/RankingProto';
import { roundRewards } from '#rules/guild/war';
import { rankReward } from '#server/game/rankings/rankRewards';
import { pastime } from '../pastime';

/** Ranks of the player's guild and of the player in a league of eight guilds. */
const [GUILD_RANK, PLAYER_RANK] = [4, 40];
/** Three rounds a day, each in another league: the outcome and the number of roads won. */
const rounds = [
  [BattleOutcome.EBattleResultWin, 2],
  [BattleOutcome.EBattleResultLose, 1],
  [BattleOutcome.EBattleResultLose, 0],
] as const;

/** The player gets the evening's rewards on the next day. */
export default pastime(Feature.GuildWar, (player) => {
  let { day } = player;
  return () => {
    if (day === player.day) return;
    day = player.day;
    for (const [outcome, won] of rounds) {
      player.wallet.add(roundRewards(outcome, won));
      player.wallet.add(rankReward(RankingType.RankingTypeGuildWarScore, GUILD_RANK));
      player.wallet.add(rankReward(RankingType.RankingTypeGuildWarPlayer, PLAYER_RANK));
    }
  };
});

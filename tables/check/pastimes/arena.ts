import { Feature } from '#proxy/proto/CommonProto';
import { RankingType } from '#proxy/proto/RankingProto';
import { arenaScore, arenaStage, FIRST_SCORE, pointsFor } from '#rules/arena/points';
import { fightReward } from '#rules/arena/rewards';
import { NEIGHBOURS, stageOf } from '#server/game/people/neighbours';
import { rankReward } from '#server/game/rankings/rankRewards';
import { teamAt } from '../fight';
import { pastime } from '../pastime';

const DAY = 24 * 60 * 60;
/** Fights that the free tickets of a day allow. */
const DAILY_FIGHTS = 5;
/** Points that opponents have above the player's own. */
const SCORE_GAP = 20;

/** The player uses each day's tickets, and gets the rewards for their rank on the next day. */
export default pastime(Feature.SeasonArena, (player) => {
  let day = -1;
  let score = FIRST_SCORE;
  const rank = () => {
    const ids = Array.from({ length: NEIGHBOURS }, (_, i) => i + 1);
    return 1 + ids.filter((id) => arenaScore(stageOf(id, player.day * DAY)) > score).length;
  };
  return () => {
    if (day === player.day) return;
    if (day >= 0) {
      player.wallet.add(rankReward(RankingType.RankingTypeSeasonArenaDaily, rank()));
      const isNewWeek = Math.floor(day / 7) < Math.floor(player.day / 7);
      if (isNewWeek) player.wallet.add(rankReward(RankingType.RankingTypeSeasonArenaWeek, rank()));
    }
    day = player.day;
    for (let fights = 0; fights < DAILY_FIGHTS; fights++) {
      const { isWon } = player.fight(teamAt(arenaStage(score + SCORE_GAP)));
      player.wallet.add(fightReward(isWon, arenaStage(score)));
      score += pointsFor(isWon, SCORE_GAP);
    }
    player.reached.arena = rank();
  };
});

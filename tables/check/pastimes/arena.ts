import { BattleSide } from '#proxy/proto/BattleProto';
import { Feature } from '#proxy/proto/CommonProto';
import { RankingType } from '#proxy/proto/RankingProto';
import { arenaScore, arenaStage, FIRST_SCORE, pointsFor } from '#rules/arena/points';
import { fightReward } from '#rules/arena/rewards';
import { creepFighter, entityId } from '#rules/fight/index';
import { companions } from '#rules/growth/companions';
import { creepAt } from '#rules/growth/stageStrength';
import { NEIGHBOURS, stageOf } from '#server/game/people/neighbours';
import { rankReward } from '#server/game/rankRewards';
import { pastime } from '../pastime';

const DAY = 24 * 60 * 60;
/** A ticket each. */
const FIGHTS = 5;
/** He challenges somebody a little above himself. */
const ABOVE = 20;

/** Others as strong as that. */
const rivals = (stage: number) =>
  companions().map((heroId = 0, i) =>
    creepFighter(entityId(BattleSide.EBattleSideDefence, i + 1), { code: 0, heroId, ...creepAt(stage) }),
  );

/** He fights as often as a day has tickets, and finds his rewards on the next. */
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
    for (let fights = 0; fights < FIGHTS; fights++) {
      const { isWon } = player.fight(rivals(arenaStage(score + ABOVE)));
      player.wallet.add(fightReward(isWon, arenaStage(score)));
      score += pointsFor(isWon, ABOVE);
    }
    player.reached.arena = rank();
  };
});

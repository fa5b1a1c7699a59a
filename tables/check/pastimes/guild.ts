import { amountsOf } from '#config/column/rewards';
import { GuildTranscriptLO, GuildTranscriptRankingLO } from '#config/table/guild';
import { Feature } from '#proxy/proto/CommonProto';
import { bossTries } from '#rules/guild/bossTries';
import { readJson } from '#runtime/readJson';
import { dailyPastime } from '../pastime';

/** Days that the player's guild needs for a boss, and the player's rank by damage. */
const [DAYS_PER_BOSS, RANK] = [2, 10];

/**
 * The player uses the free tries at the guild's boss. The skills of the training centre are left out, as they add only
 * a few percent after some weeks.
 */
export default dailyPastime(Feature.Guild, (player) => {
  let days = 0;
  return () => {
    const stage = 1 + Math.floor(days / DAYS_PER_BOSS);
    const fights = Array.from({ length: bossTries().free }, () =>
      amountsOf(GuildTranscriptLO.get(stage)?.challengeRewards),
    );
    player.wallet.add(fights.flat());
    if (++days % DAYS_PER_BOSS) return;
    const prize = [...GuildTranscriptRankingLO.store].find(
      ({ sectionId, rankLower }) => sectionId === stage && rankLower >= RANK,
    );
    player.wallet.add([...readJson(prize?.rewards)]);
  };
});

import { GuildTranscriptLO, GuildTranscriptRankingLO } from '#config/table/guild';
import { Feature } from '#proxy/proto/CommonProto';
import { bossTries } from '#rules/guild/bossTries';
import { readJson } from '#runtime/readJson';
import { amountsOf } from '#server/game/entities';
import { pastime } from '../pastime';

/** His guild needs so many days for a boss, and he stands somewhere in the middle of it. */
const [DAYS, RANK] = [2, 10];

/**
 * He uses his free tries at the guild's boss. What he learns in the training centre adds a few percent after some weeks,
 * and is left out.
 */
export default pastime(Feature.Guild, (player) => {
  let day = -1;
  let days = 0;
  return () => {
    if (day === player.day) return;
    day = player.day;
    const stage = 1 + Math.floor(days / DAYS);
    const fights = Array.from({ length: bossTries().free }, () =>
      amountsOf(GuildTranscriptLO.get(stage)?.challengeRewards),
    );
    player.wallet.add(fights.flat());
    if (++days % DAYS) return;
    const prize = [...GuildTranscriptRankingLO.store].find(
      ({ sectionId, rankLower }) => sectionId === stage && rankLower >= RANK,
    );
    player.wallet.add([...readJson(prize?.rewards)]);
  };
});

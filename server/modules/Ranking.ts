import * as RankingProto from '#proxy/proto/RankingProto';
import { RankingType } from '#proxy/proto/RankingProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { own as adventureOf } from '../game/adventure/state';
import { deeds, onDeed, setDeed } from '../game/deeds';
import { handlers } from '../game/handlers';
import { workBeforeLogin } from '../game/loginInfo';
import type { Player } from '../game/Player';
import { cardOf } from '../game/people/index';
import { prepareRanks, rankBy, rankOf, ranksOf, weighPeople } from '../game/rankings';

const LONGEST = 1000;

rankBy(RankingType.RankingTypeHangUpSection, (person) => adventureOf(person).record);
rankBy(RankingType.RankingTypeFightCap, ({ role }) => role.fightCap);

/** The best rank counts: tasks ask for it, and nobody loses what he has reached. */
function noteRank(player: Player): void {
  const rank = rankOf(player, RankingType.RankingTypeHangUpSection);
  const best = deeds(player, TaskDeed.HangUpSectionRank);
  if (rank && (!best || rank < best)) setDeed(player, TaskDeed.HangUpSectionRank, rank);
}
onDeed((player, deed) => {
  if (deed === TaskDeed.HangUpSystemSection) noteRank(player);
});

// Strangers of his strength are looked for all the time.
workBeforeLogin(weighPeople);

export default handlers(RankingProto, {
  async GetCommonRank(player, { rankType, rankSubType }) {
    await prepareRanks(player, rankType);
    const ranks = ranksOf(player, rankType, player, rankSubType);
    const ownGuild = cardOf(player).guild?.id;
    const selfRank = ranks.find(({ playerBaseInfo, guildBaseInfo }) =>
      guildBaseInfo ? guildBaseInfo.id === ownGuild : playerBaseInfo?.playerId === player.id,
    );
    return { selfRank, ranks: ranks.slice(0, LONGEST) };
  },
});

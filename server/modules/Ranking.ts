import * as RankingProto from '#proxy/proto/RankingProto';
import { RankingType } from '#proxy/proto/RankingProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { adventureOf } from '../game/adventure/state';
import { handlers } from '../game/handlers';
import { cardOf, type Person, prepareStrengths } from '../game/people/index';
import { PersonRow, prepareRanks, type RankRow, rankBy, rankOf, ranksOf } from '../game/rankings/rankings';
import { noteRank, onDeed } from '../game/tasks/deeds';
import { inTurns } from '../game/world/index';

const MAX_ROWS = 1000;

const bestStage = (person: Person) => adventureOf(person).record;
rankBy(RankingType.RankingTypeHangUpSection, bestStage);
rankBy(RankingType.RankingTypeFightCap, ({ role }) => role.fightCap);

onDeed((player, deed) => {
  if (deed === TaskDeed.HangUpSystemSection)
    noteRank(player, TaskDeed.HangUpSectionRank, rankOf(player, bestStage));
});

export default handlers(RankingProto, {
  async GetCommonRank(player, { rankType, rankSubType }) {
    await prepareRanks(player, rankType);
    const ranks = ranksOf(player, rankType, player, rankSubType);
    const ownGuild = cardOf(player).guild?.id;
    const isOwn = (row: RankRow) => {
      if (row instanceof PersonRow) return row.person.role === player.role;
      return row.guildBaseInfo
        ? row.guildBaseInfo.id === ownGuild
        : row.playerBaseInfo?.playerId === player.id;
    };
    const shown = ranks.slice(0, MAX_ROWS);
    await inTurns(
      player.world,
      prepareStrengths(shown.flatMap((row) => (row instanceof PersonRow ? row.person : []))),
    );
    return { selfRank: ranks.find(isOwn), ranks: shown };
  },
});

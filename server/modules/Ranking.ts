import { GuildLevelUpgradeLO } from '#config/table/guild';
import { NameLO } from '#config/table/player';
import * as RankingProto from '#proxy/proto/RankingProto';
import { RankingType_Ranking_Enum as List } from '#proxy/proto/RankingProto';
import { TaskSubType_Task_Enum as Deed } from '#proxy/proto/TaskProto';
import { own as adventureOf } from '../game/adventure/state';
import { deeds, onDeed, setDeed } from '../game/deeds';
import { handlers } from '../game/handlers';
import type { Player } from '../game/Player';
import { cardOf, peopleOn, type Realm } from '../game/people/index';
import { type RankRow, rankBy, rankOf, rankRows, ranksOf } from '../game/rankings';

const LONGEST = 1000;
const GUILDS = 40;
const GUILD_MEMBERS = 20;

rankBy(List.RankingTypeHangUpSection, (person) => adventureOf(person).record);
rankBy(List.RankingTypeFightCap, ({ role }) => role.fightCap);

/** The best rank counts: tasks ask for it, and nobody loses what he has reached. */
function noteRank(player: Player): void {
  const rank = rankOf(player, List.RankingTypeHangUpSection);
  const best = deeds(player, Deed.HangUpSectionRank);
  if (rank && (!best || rank < best)) setDeed(player, Deed.HangUpSectionRank, rank);
}
onDeed((player, deed) => {
  if (deed === Deed.HangUpSystemSection) noteRank(player);
});

/** The strongest neighbours together. They step back as soon as real guilds are listed. */
function madeUpGuilds(realm: Realm): RankRow[] {
  const words = NameLO.store.getValues();
  const [top] = GuildLevelUpgradeLO.store.getKeys().slice(-1);
  const people = peopleOn(realm).map(({ role }) => role.fightCap);
  const strengths = people.sort((a, b) => b - a);
  return Array.from({ length: GUILDS }, (_, i) => {
    const members = strengths.slice(i * GUILD_MEMBERS, (i + 1) * GUILD_MEMBERS);
    const fightCap = members.reduce((sum, strength) => sum + strength, 0);
    const [{ adjective }, { noun }] = [words[(i * 5) % words.length], words[(i * 7 + 3) % words.length]];
    const level = Math.max(1, top - Math.floor(i / 4));
    const flag = { icon: `gonghui_img_tuan${1 + (i % 5)}`, avatar: `gonghui_img_qizi${1 + i}` };
    const facts = { id: i + 1, name: `${adjective}${noun}`, fightCap, level, num: members.length };
    const guildBaseInfo = { ...facts, ...flag };
    return { key: fightCap, guildBaseInfo: { ...guildBaseInfo, originalServerId: realm.server } };
  });
}
rankRows(List.RankingTypeGuild, madeUpGuilds, true);

export default handlers(RankingProto, {
  GetCommonRank(player, { rankType, rankSubType }) {
    const ranks = ranksOf(player, rankType, player, rankSubType);
    const ownGuild = cardOf(player).guild?.id;
    const selfRank = ranks.find(({ playerBaseInfo, guildBaseInfo }) =>
      guildBaseInfo ? guildBaseInfo.id === ownGuild : playerBaseInfo?.playerId === player.id,
    );
    return { selfRank, ranks: ranks.slice(0, LONGEST) };
  },
});

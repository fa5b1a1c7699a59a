import { GuildLevelUpgradeLO } from '#config/table/guild';
import { NameLO } from '#config/table/player';
import type { CommonRankItem_GameDef_S2C } from '#proxy/proto/GameDefProto';
import * as RankingProto from '#proxy/proto/RankingProto';
import { RankingType_Ranking_Enum as List } from '#proxy/proto/RankingProto';
import type { Role } from '../accounts/Account';
import { serverOf } from '../channel';
import { own as adventureOf } from '../game/adventure/state';
import { cardOf } from '../game/card';
import { handlers, type Plain } from '../game/handlers';
import type { Player } from '../game/Player';
import { rankedRobots } from '../game/robots';

type Row = Plain<CommonRankItem_GameDef_S2C> & { readonly key: number };
type Robot = ReturnType<typeof rankedRobots>[number];

interface Measure {
  role(role: Role): number;
  robot(robot: Robot): number;
}

const LONGEST = 1000;
const GUILDS = 40;
const GUILD_MEMBERS = 20;

/** What players are ranked by. Those whose value is 0 have no place. */
const measures: Readonly<Partial<Record<number, Measure>>> = {
  [List.RankingTypeHangUpSection]: {
    role: (role) => adventureOf({ role }).record,
    robot: ({ section }) => section,
  },
  [List.RankingTypeFightCap]: { role: ({ fightCap }) => fightCap, robot: ({ fightCap }) => fightCap },
};

const placed = (rows: Row[]) =>
  rows
    .filter(({ key }) => key > 0)
    .sort((a, b) => b.key - a.key)
    .map((row, i) => ({ ...row, rank: i + 1 }));

/** Players first: with the same value they stand before those whom the server plays. */
function playerRows({ world, account, role }: Player, measure: Measure): Row[] {
  const server = serverOf(account, role)?.id ?? 0;
  const tag = { serverId: server, originalServerId: server };
  const players = world.accounts
    .allRoles()
    .filter((other) => serverOf(other.account, other.role)?.id === server);
  return placed([
    ...players.map((other) => ({
      key: measure.role(other.role),
      playerBaseInfo: { ...cardOf(world, other.account, other.role), ...tag },
    })),
    ...rankedRobots().map((robot) => {
      const { id: playerId, section: riskLayer, ...card } = robot;
      const playerBaseInfo = { ...card, playerId, riskLayer, ...tag };
      return { key: measure.robot(robot), playerBaseInfo };
    }),
  ]);
}

/** The robots' guilds, the strongest of them together. */
function guildRows({ account, role }: Player): Row[] {
  const originalServerId = serverOf(account, role)?.id ?? 0;
  const words = NameLO.store.getValues();
  const [top] = GuildLevelUpgradeLO.store.getKeys().slice(-1);
  const guilds = Array.from({ length: GUILDS }, (_, i) => {
    const members = rankedRobots().slice(i * GUILD_MEMBERS, (i + 1) * GUILD_MEMBERS);
    const fightCap = members.reduce((sum, robot) => sum + robot.fightCap, 0);
    const [{ adjective }, { noun }] = [words[(i * 5) % words.length], words[(i * 7 + 3) % words.length]];
    const level = Math.max(1, top - Math.floor(i / 4));
    const guildBaseInfo = { id: i + 1, name: `${adjective}${noun}`, fightCap, level, num: members.length };
    return { key: fightCap, guildBaseInfo: { ...guildBaseInfo, originalServerId } };
  });
  return placed(guilds);
}

export default handlers(RankingProto, {
  GetCommonRank(player, { rankType }) {
    const measure = measures[rankType];
    if (rankType === List.RankingTypeGuild) return { ranks: guildRows(player) };
    if (!measure) return { ranks: [] };
    const rows = playerRows(player, measure);
    const selfRank = rows.find(({ playerBaseInfo }) => playerBaseInfo?.playerId === player.role.id);
    return { selfRank, ranks: rows.slice(0, LONGEST) };
  },
});

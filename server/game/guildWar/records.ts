import { WarPhase } from '#proxy/proto/GuildProto';
import type {
  GetBattleDetailR_GuildWar_S2C,
  GetGuildWarInfoR_GuildWar_S2C,
  RouteBattleRecord_GuildWar_S2C,
  WarBattleInfo_GuildWar_S2C,
  WarGuildEntity_GuildWar_S2C,
} from '#proxy/proto/GuildWarProto';
import { guildDetail } from '../guild/records';
import { guildOf } from '../guild/state';
import type { Plain } from '../handlers';
import { part } from '../part';
import { cardOf, type Person, person } from '../people/index';
import type { World } from '../World';
import {
  battleOf,
  duelName,
  duelTime,
  lineupAt,
  outcomeFor,
  resultOn,
  reversed,
  victoriesOf,
} from './fights';
import {
  actsOf,
  type Battle,
  currentLeague,
  kindOfZone,
  type League,
  pairsOf,
  warGuild,
  warGuildCard,
  warTimes,
  zoneOf,
} from './league';
import { litRoads, ROADS, roadsOf } from './roads';
import { momentIn, phaseOf, type RoundTimes } from './times';

/** When the player last enrolled, and for which guild. */
export const enrolmentOf = part('GuildWar', () => ({ dt: 0, guildId: 0 }));

/** A fighter's public data, with the guild that they fight for. They may have left it since. */
export function fighterCard(world: World, id: number, guildId: number) {
  const who = person(world, id);
  return who && { ...cardOf(who), guild: { id: guildId, name: warGuild(world, guildId)?.name } };
}

const hasBegun = (round: RoundTimes, status: WarPhase, now: number) => phaseOf(round, status).startDt <= now;

/** Number of a guild's fighters on each road who haven't fought at a moment. */
function waitingOn(battle: Battle, round: RoundTimes, guildId: number, now: number): number[] {
  return battle.roads.map(({ teams, duels }) => {
    const side = teams[battle.left === guildId ? 0 : 1];
    const fought = duels.filter((_, i) => i === 0 || duelTime(round, i - 1, duels.length) <= now);
    const seen = new Set(fought.flatMap((duel) => [duel[0], duel[1]]));
    return side.filter((id) => !hasBegun(round, WarPhase.Battle, now) || !seen.has(id)).length;
  });
}

/** A guild with its fighters by road. With `asker` it includes whether that player is one of them. */
function sideOf(
  league: League,
  round: RoundTimes,
  guildId: number,
  asker?: Person,
): Plain<WarGuildEntity_GuildWar_S2C> {
  const { world } = league;
  // The battle is already fought, but its result must not be shown yet.
  const isSecret = !hasBegun(round, WarPhase.Battle, world.now);
  const battle = isSecret ? undefined : battleOf(league, round, guildId);
  const roads = battle
    ? battle.roads.map(({ teams }) => teams[battle.left === guildId ? 0 : 1])
    : roadsOf(league, round, guildId, world.now);
  return {
    guild: warGuildCard(world, guildId),
    routes: roads.map((ids, i) => ({
      index: ROADS[i],
      entities: ids.map((id) => ({
        baseInfo: fighterCard(world, id, guildId),
        heroList: battle?.lineups[id] ?? lineupAt(league, round, guildId, id),
      })),
    })),
    score: scoreOf(league, guildId),
    selfEnrolled: asker && roads.some((ids) => ids.includes(asker.role.id)),
    leftNums: battle ? waitingOn(battle, round, guildId, world.now) : roads.map(({ length }) => length),
  };
}

export const isFought = (round: RoundTimes, now: number): boolean => hasBegun(round, WarPhase.Account, now);

/** A guild's points from all finished rounds of the league. */
const scoreOf = (league: League, guildId: number): number =>
  league.times.rounds
    .filter((round) => isFought(round, league.world.now))
    .reduce((sum, round) => {
      const battle = battleOf(league, round, guildId);
      return sum + (battle ? outcomeFor(battle, guildId).points : 0);
    }, 0);

export const opponentOf = (
  { world, zones }: League,
  { roundNum }: RoundTimes,
  guildId: number,
): number | undefined => {
  const guilds = zones[zoneOf({ zones }, guildId) - 1] ?? [];
  const pair = guilds.length ? pairsOf(guilds, roundNum).find((each) => each.includes(guildId)) : undefined;
  const other = pair?.find((id) => id !== guildId);
  return warGuild(world, other) ? other : undefined;
};

/** The player's guild with its fighters by road, if it takes part. */
export function selfOf(
  player: Person,
  guildId = guildOf(player)?.id,
): Plain<WarGuildEntity_GuildWar_S2C> | undefined {
  const league = currentLeague(player.world);
  if (!league || !guildId || !zoneOf(league, guildId)) return undefined;
  return sideOf(league, momentIn(league.times, player.world.now).round, guildId, player);
}

/** The opponent's roads that the guild has lit, with the number of fighters on them. */
export function flaresOf(league: League, round: RoundTimes, guildId: number) {
  const { world } = league;
  const other = opponentOf(league, round, guildId);
  const lit = other ? litRoads(league, round, guildId, world.now) : [];
  const roads = other && lit.length ? roadsOf(league, round, other, world.now) : [];
  return {
    zmCount: Math.max(lit.length, actsOf(league, round.roundNum, guildId).lights.length),
    routeInfo: lit.map((index) => ({ index, num: roads[index - 1]?.length ?? 0 })),
  };
}

export function infoFor(player: Person): Plain<GetGuildWarInfoR_GuildWar_S2C> {
  const { world } = player;
  const times = warTimes(world);
  const { round, phase } = momentIn(times, world.now);
  const guild = guildOf(player);
  const league = currentLeague(world);
  const zone = league && guild ? zoneOf(league, guild.id) : 0;
  const detail = guild && guildDetail(player, guild);
  const isMatched = phase.status > WarPhase.ZoneMatch;
  const other = league && zone && isMatched ? opponentOf(league, round, guild?.id ?? 0) : undefined;
  const opponent = league && other ? sideOf(league, round, other) : undefined;
  return {
    self: selfOf(player),
    // The opponent's line-up is secret until the battle.
    opponent: opponent && (phase.status < WarPhase.Battle ? { guild: opponent.guild } : opponent),
    zoneInfo: {
      id: isMatched ? zone : 0,
      startDt: times.start,
      endDt: times.end,
      warType: kindOfZone(zone),
    },
    enrollInfo: detail && {
      memberNum: detail.guild.num,
      fightCap: detail.guild.fightCap,
      weekActNum: detail.lSeventAct,
    },
    lastEnroll: enrolmentOf(player),
    zmInfo: league && zone && guild ? flaresOf(league, round, guild.id) : undefined,
  };
}

/** The duels of a battle by road, from a guild's view: its fighters are always the challengers. */
export function recordsOf(
  battle: Battle,
  round: RoundTimes,
  guildId: number,
): Plain<RouteBattleRecord_GuildWar_S2C>[] {
  return battle.roads.map((road, i) => {
    const fighters = road.teams[battle.left === guildId ? 0 : 1];
    return {
      index: ROADS[i],
      result: resultOn(battle, road, guildId),
      records: road.duels.map((duel, num) => {
        const [a, b, outcome] = duel;
        const [challenger, beChallenger, result] = fighters.includes(a)
          ? [a, b, outcome]
          : [b, a, reversed(outcome)];
        return {
          challenger,
          beChallenger,
          result,
          battleUuid: duelName(battle, duel, num),
          battleDt: duelTime(round, num, road.duels.length),
        };
      }),
    };
  });
}

/** Public data of all who have fought in a battle. */
export function fightersIn(world: World, { left, right, roads }: Battle) {
  const seen = new Set(roads.flatMap(({ duels }) => duels.flatMap((duel) => [duel[0], duel[1]])));
  return roads.flatMap(({ teams }) =>
    teams.flatMap((ids, side) =>
      ids
        .filter((id) => seen.has(id))
        .flatMap((id) => fighterCard(world, id, (side ? right : left) ?? 0) ?? []),
    ),
  );
}

export function detailOf(
  league: League,
  round: RoundTimes,
  guildId: number,
): Plain<GetBattleDetailR_GuildWar_S2C> {
  const battle = battleOf(league, round, guildId);
  if (!battle) return {};
  const { world } = league;
  const other = battle.left === guildId ? battle.right : battle.left;
  const side = (id: number) => ({
    guild: warGuildCard(world, id),
    leftNums: waitingOn(battle, round, id, world.now),
  });
  return {
    left: side(guildId),
    right: other ? side(other) : undefined,
    records: recordsOf(battle, round, guildId),
    baseInfos: fightersIn(world, battle),
  };
}

/** The guilds of a zone with their points, by rank. Of those that don't exist any more it contains only `gone`. */
export function standingsOf(
  league: League,
  zone: number,
  gone?: number,
): { guildId: number; score: number }[] {
  const guilds = (league.zones[zone - 1] ?? []).filter((id) => id === gone || warGuild(league.world, id));
  // The zone lists the strongest first: with equal points the weaker guild ranks higher.
  return guilds
    .map((guildId) => ({ guildId, score: scoreOf(league, guildId) }))
    .reverse()
    .sort((a, b) => b.score - a.score);
}

/** The fighters of a zone with their number of won duels, the best first. */
export function fightersOf(league: League, zone: number): { id: number; guildId: number; num: number }[] {
  const { world, times, zones } = league;
  const fighters = new Map<number, { id: number; guildId: number; num: number }>();
  for (const round of times.rounds.filter((each) => isFought(each, world.now))) {
    for (const guildId of zones[zone - 1] ?? []) {
      const battle = battleOf(league, round, guildId);
      for (const [id, num] of battle ? victoriesOf(battle, guildId) : []) {
        fighters.set(id, { id, guildId, num: num + (fighters.get(id)?.num ?? 0) });
      }
    }
  }
  return [...fighters.values()].sort((a, b) => b.num - a.num);
}

/** The battles of a round. The guild's own result is shown during its battle, the others after all have ended. */
export function battlesIn(
  league: League,
  round: RoundTimes,
  guildId: number,
): Plain<WarBattleInfo_GuildWar_S2C>[] {
  const { world, zones } = league;
  const guilds = zones[zoneOf(league, guildId) - 1] ?? [];
  return pairsOf(guilds, round.roundNum).flatMap((pair) => {
    const ids = pair
      .filter((id) => warGuild(world, id))
      .sort((a, b) => Number(b === guildId) - Number(a === guildId));
    if (!ids.length) return [];
    const isOwn = ids[0] === guildId;
    const isTold = hasBegun(round, isOwn ? WarPhase.Battle : WarPhase.Account, world.now);
    const battle = isTold ? battleOf(league, round, ids[0]) : undefined;
    const [left, right] = ids.map((id) => {
      const outcome = battle && outcomeFor(battle, id);
      return { guildId: id, score: outcome?.won, wScore: outcome?.points };
    });
    return { left, right, result: battle && outcomeFor(battle, ids[0]).result };
  });
}

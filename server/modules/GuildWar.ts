import { constNumber } from '#config/constants';
import { Feature } from '#proxy/proto/CommonProto';
import { WarPhase } from '#proxy/proto/GuildProto';
import * as GuildWarProto from '#proxy/proto/GuildWarProto';
import { RankingType } from '#proxy/proto/RankingProto';
import { mayRecruit, mayWrite } from '#rules/guild/rights';
import { demand, ErrorCode } from '../ErrorCode';
import { dayOf } from '../game/days';
import { command } from '../game/dev/commands';
import { enrich } from '../game/dev/richPlayer';
import { simulateGuild } from '../game/guild/lives';
import { demandPlace } from '../game/guild/operations';
import { idsOf } from '../game/guild/records';
import { type Guild, guildOf } from '../game/guild/state';
import { battleOf, bestOf, lockTeam } from '../game/guildWar/fights';
import {
  actsOf,
  addActs,
  beginWarAt,
  currentLeague,
  type League,
  lastLeague,
  leagueOf,
  warGuildCard,
  warState,
  warTimes,
  zoneOf,
} from '../game/guildWar/league';
import { continueWar, continueWarAtNewPhase, prepare } from '../game/guildWar/prepare';
import {
  battlesIn,
  detailOf,
  enrolmentOf,
  fighterCard,
  fightersIn,
  fightersOf,
  flaresOf,
  infoFor,
  isFought,
  opponentOf,
  recordsOf,
  selfOf,
  standingsOf,
} from '../game/guildWar/records';
import { MAIL_TIMES } from '../game/guildWar/rewards';
import { giveOrder, litRoads, type Order, ROADS, roadLimit, roadsOf } from '../game/guildWar/roads';
import { momentIn, phaseOf, type RoundTimes } from '../game/guildWar/times';
import { type AnyHandler, handlers, type ModuleHandlers } from '../game/handlers';
import { teamFor } from '../game/heroes/numberedTeams';
import type { Player } from '../game/Player';
import type { Person, Realm } from '../game/people/index';
import { type RankRow, rankRows } from '../game/rankings/rankings';
import { asTimePasses, atEnd } from '../game/world/index';

interface WarRound {
  readonly guild: Guild;
  readonly league: League;
  readonly round: RoundTimes;
}

/** The player's guild, its league and the current round; undefined if there is no guild, or it isn't in the war. */
function warOf(player: Player): WarRound | undefined {
  const { world } = player;
  const guild = guildOf(player);
  const league = currentLeague(world);
  if (!guild || !league || !zoneOf(league, guild.id)) return undefined;
  return { guild, league, round: momentIn(league.times, world.now).round };
}

/** Refused outside the phase in which members sign up and take their places. */
function demandPreparation(player: Player, mayDo?: (position: number) => boolean): WarRound {
  demandPlace(player, mayDo);
  const war = warOf(player);
  const isOpen = war && momentIn(war.league.times, player.world.now).phase.status === WarPhase.Adjust;
  demand(isOpen, ErrorCode.NotOpen);
  return war;
}

/** Sends the guild's roads to all members who are online. */
function tellMembers(player: Player, guild: Guild): void {
  const { world } = player;
  for (const id of idsOf(guild)) {
    const member = id === player.id ? undefined : world.playerOf(id);
    member?.push(new GuildWarProto.GuildWarInfoP_GuildWar_S2C(), { self: selfOf(member) });
  }
}

/** Saves the player's team for each round that has been locked, before the next request can change the team. */
asTimePasses((player) => {
  const { world, id } = player;
  const { dt, guildId } = enrolmentOf(player);
  const league = lastLeague(world);
  for (const round of dt >= league.start ? league.times.rounds : []) {
    const { enrolled } = actsOf(league, round.roundNum, guildId);
    if (enrolled.some((each) => each.id === id)) lockTeam(league, round, guildId, id);
  }
  continueWarAtNewPhase(world);
});

atEnd(
  'GuildWarPost',
  MAIL_TIMES,
  ({ world }, { end }) => {
    const state = warState(world);
    if (!state.start) return;
    state.postDt = end;
    continueWar(world);
  },
  true,
);

/** Rows of the asking player's zone, or of the top zone if `isPeak`. */
const rankZone = (isPeak: boolean, rowsOf: (league: League, zone: number) => readonly RankRow[]) => {
  return ({ world }: Realm, asker?: Person): readonly RankRow[] => {
    const league = leagueOf(world);
    demand(league.start, ErrorCode.ZoneClosed);
    const own = asker && zoneOf(league, guildOf(asker)?.id);
    return rowsOf(league, isPeak ? 1 : own || 1);
  };
};
/** Fights the battles on which these rankings depend. */
const prepareZone =
  (isPeak: boolean) =>
  ({ world }: Realm, asker?: Person): Promise<void> =>
    prepare(world, (league) => [isPeak ? 1 : zoneOf(league, asker && guildOf(asker)?.id) || 1]);
const guildRows = (league: League, zone: number): RankRow[] =>
  standingsOf(league, zone).map(({ guildId, score }) => {
    const guild = warGuildCard(league.world, guildId);
    return { key: score, guildBaseInfo: { ...guild, originalServerId: guild?.serverId } };
  });
const playerRows = (league: League, zone: number): RankRow[] =>
  fightersOf(league, zone).map(({ id, guildId, num }) => ({
    key: num,
    playerBaseInfo: fighterCard(league.world, id, guildId),
  }));
rankRows(RankingType.RankingTypeGuildWarScore, rankZone(false, guildRows), prepareZone(false));
rankRows(RankingType.RankingTypeGuildWarScorePeak, rankZone(true, guildRows), prepareZone(true));
rankRows(RankingType.RankingTypeGuildWarPlayer, rankZone(false, playerRows), prepareZone(false));
rankRows(RankingType.RankingTypeGuildWarPlayerPeak, rankZone(true, playerRows), prepareZone(true));

/** Gives a new guild enough members and activity to take part in the war. */
function makeReady(realm: Realm, guild: Guild): void {
  const { now } = realm.world;
  const { agreeAll } = guild.requireInfo;
  guild.requireInfo.agreeAll = true;
  guild.nextApplicant = now - 3 * 3600;
  simulateGuild(realm, guild);
  guild.requireInfo.agreeAll = agreeAll;
  const today = dayOf(now);
  guild.activity[today] = Math.max(guild.activity[today] ?? 0, constNumber('GuildWarEnrollActiveNum'));
}

/**
 * The guilds of players who start with everything are in the third round. Environment variables choose the moment:
 * `WAR_PHASE=5 WAR_SECONDS=60 npm run look -- GuildWarMain2View` shows the battle after a minute.
 */
enrich('GuildWar', (player) => {
  const { world } = player;
  const guild = guildOf(player);
  if (!guild || warState(world).start) return;
  makeReady(player, guild);
  const { WAR_PHASE: phase = WarPhase.Adjust, WAR_SECONDS: seconds = 400 } = process.env;
  beginWarAt(world, 3, Number(phase), Number(seconds));
  const league = leagueOf(world);
  for (const round of league.times.rounds) {
    const dt = phaseOf(round, WarPhase.LockTeam).startDt - 1;
    if (dt > world.now) break;
    addActs(league, round.roundNum, guild.id, { enrolled: [{ id: player.id, dt }] });
    Object.assign(enrolmentOf(player), { dt, guildId: guild.id });
  }
});

/** Moves the server's clock to the next phase of the war. */
command('modifyOffsetTime', ({ world }) => {
  const { phase } = momentIn(warTimes(world), world.now);
  world.skip(phase.endDt - world.now);
});

/** Starts a new league with the player's guild, whatever its size. */
command('forceEnrollGuild', (player) => {
  makeReady(player, demandPlace(player).guild);
  beginWarAt(player.world, 1, WarPhase.Adjust);
});

/** Enrols all members who are online in this round. */
command('enrollGuildPlayer', (player) => {
  const { guild, league, round } = demandPreparation(player);
  const { now: dt } = player.world;
  const { enrolled } = actsOf(league, round.roundNum, guild.id);
  const members = idsOf(guild)
    .filter((id) => !enrolled.some((each) => each.id === id))
    .flatMap((id) => player.world.playerOf(id) ?? [])
    .filter((member) => teamFor(member, Feature.GuildWar).length);
  addActs(league, round.roundNum, guild.id, { enrolled: members.map(({ id }) => ({ id, dt })) });
  for (const member of members) Object.assign(enrolmentOf(member), { dt, guildId: guild.id });
  tellMembers(player, guild);
});

/** Makes handlers wait until all battles that are due have been fought. Other requests are served meanwhile. */
function withBattlesFought<F extends object>(module: ModuleHandlers<F>): ModuleHandlers<F> {
  const inGame = Object.entries(module.inGame).map(([name, answer]) => {
    const later: AnyHandler = async (player, request) => {
      await prepare(player.world);
      return answer?.(player, request) ?? {};
    };
    return [name, later] as const;
  });
  return { ...module, inGame: Object.fromEntries(inGame) };
}

export default withBattlesFought(
  handlers(GuildWarProto, {
    GetGuildWarInfo: infoFor,

    GetAllRoundStatusDt: ({ world }) => ({ roundDts: warTimes(world).rounds }),

    Enroll(player) {
      const { guild, league, round } = demandPreparation(player);
      const { now } = player.world;
      const last = enrolmentOf(player);
      const isElsewhere = last.guildId !== 0 && last.guildId !== guild.id;
      demand(
        !isElsewhere || last.dt + constNumber('GuildWarEnrollDiffGuildDtLimit') <= now,
        ErrorCode.LeftLately,
      );
      demand(!selfOf(player)?.selfEnrolled && teamFor(player, Feature.GuildWar).length);
      addActs(league, round.roundNum, guild.id, { enrolled: [{ id: player.id, dt: now }] });
      Object.assign(last, { dt: now, guildId: guild.id });
      tellMembers(player, guild);
      return { self: selfOf(player), lastEnroll: last };
    },

    ChangeRoute(player, { playerId, index }) {
      const place = demandPreparation(player, mayRecruit);
      const roads = roadsIn(place);
      const target = roads[index - 1];
      demand(target);
      // The member may have been moved or expelled since the client showed them on the old road.
      if (target.includes(playerId) || !roads.flat().includes(playerId)) return { self: selfOf(player) };
      demand(target.length < roadLimit(), ErrorCode.GuildFull);
      return send(player, place, { id: playerId, road: index });
    },

    ChangePosition(player, { playerId, position }) {
      const place = demandPreparation(player, mayRecruit);
      const road = roadsIn(place).find((ids) => ids.includes(playerId));
      demand(road && position > 0 && position <= road.length);
      return send(player, place, { id: playerId, place: position });
    },

    ZhaoMing(player, { index }) {
      const { guild, league, round } = demandPreparation(player, mayWrite);
      const { now } = player.world;
      demand(ROADS.some((road) => road === index) && opponentOf(league, round, guild.id));
      const lit = litRoads(league, round, guild.id, now);
      demand(lit.length < constNumber('GuildWarRocketTime') && !lit.includes(index), ErrorCode.NoFlares);
      addActs(league, round.roundNum, guild.id, { lights: [{ road: index, dt: now }] });
      const zmInfo = flaresOf(league, round, guild.id);
      for (const id of idsOf(guild)) {
        if (id !== player.id) {
          player.world.tell(id, new GuildWarProto.GuildZhaoMingInfoP_GuildWar_S2C(), { zmInfo });
        }
      }
      return { zmInfo };
    },

    /** Empty until the battle begins, then all of it. Each duel contains the time from which clients show it. */
    GetBattleRecord(player) {
      const war = warOf(player);
      // Clients that connect again ask once more, even if the guild's war has ended or the player has left.
      if (!war || phaseOf(war.round, WarPhase.Battle).startDt > player.world.now) return {};
      const { guild, league, round } = war;
      const battle = battleOf(league, round, guild.id);
      if (!battle) return {};
      return { records: recordsOf(battle, round, guild.id), baseInfos: fightersIn(player.world, battle) };
    },

    GetBattleList(player) {
      const war = warOf(player);
      if (!war) return {};
      const { guild, league, round } = war;
      const { now } = player.world;
      const isMatched = phaseOf(round, WarPhase.Adjust).startDt <= now;
      const rounds = league.times.rounds.filter(
        ({ roundNum }) => roundNum < round.roundNum || (isMatched && roundNum === round.roundNum),
      );
      return {
        guildInfos: (league.zones[zoneOf(league, guild.id) - 1] ?? []).flatMap(
          (id) => warGuildCard(player.world, id) ?? [],
        ),
        roundBattleInfos: rounds.map((each) => ({
          round: each.roundNum,
          battleInfos: battlesIn(league, each, guild.id),
        })),
      };
    },

    GetBattleDetail(player, { round, guildId }) {
      const { league, wanted } = demandBattle(player, round, guildId);
      return detailOf(league, wanted, guildId);
    },

    GetMvpInfo(player, { round, guildId }) {
      const { league, wanted } = demandBattle(player, round, guildId);
      const battle = battleOf(league, wanted, guildId);
      const best = battle ? bestOf(battle, guildId) : [];
      return { baseInfos: best.flatMap((id) => fighterCard(player.world, id, guildId) ?? []) };
    },
  }),
);

const roadsIn = ({ league, round, guild }: WarRound) => roadsOf(league, round, guild.id, league.world.now);

function send(player: Player, { league, round, guild }: WarRound, order: Order) {
  giveOrder(league, round, guild.id, order);
  tellMembers(player, guild);
  return { self: selfOf(player) };
}

/** A battle that the player may watch: their guild's from its beginning, others of the zone once they are over. */
function demandBattle(player: Player, roundNum: number, guildId: number) {
  const { guild } = demandPlace(player);
  // Clients may still show the last league's results after its end.
  const league = leagueOf(player.world);
  demand(zoneOf(league, guild.id), ErrorCode.NotOpen);
  const wanted = league.times.rounds.find((round) => round.roundNum === roundNum);
  // A client that still shows the last league may ask for a guild that is in another zone by now.
  demand(wanted && zoneOf(league, guildId) === zoneOf(league, guild.id), ErrorCode.NotOpen);
  const { now } = player.world;
  const isOwn = [guild.id, opponentOf(league, wanted, guild.id)].includes(guildId);
  demand(
    isFought(wanted, now) || (isOwn && phaseOf(wanted, WarPhase.Battle).startDt <= now),
    ErrorCode.NotOpen,
  );
  return { league, wanted };
}

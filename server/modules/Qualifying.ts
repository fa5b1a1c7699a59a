import { QualifyingBattleTimesLO, QualifyingHLevelLO } from '#config/table/ladder';
import { BattleOutcome, BattleType } from '#proxy/proto/BattleProto';
import { Feature } from '#proxy/proto/CommonProto';
import * as QualifyingProto from '#proxy/proto/QualifyingProto';
import { RankingType } from '#proxy/proto/RankingProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { afterMatch, placeAt } from '#rules/ladder/levels';
import { gameServers } from '../channel';
import { demand } from '../ErrorCode';
import { type Battle, outcomeOf, showBattle } from '../game/battles/battles';
import { duel } from '../game/battles/challenge';
import { CLOCK_TOLERANCE } from '../game/days';
import { command } from '../game/dev/commands';
import { enrich } from '../game/dev/richPlayer';
import { amountsOf, give } from '../game/entities';
import { handlers, type Plain } from '../game/handlers';
import { teamFor } from '../game/heroes/numberedTeams';
import { praise, praiseOf, praiseRules } from '../game/ladder/honour';
import { keepMatch, matchAs, matchesOf, opponentOf } from '../game/ladder/matches';
import { isSeasonOn } from '../game/ladder/seasons';
import {
  battlesLeft,
  climber,
  earningsOf,
  ladderBattles,
  placeOf,
  standAt,
  unpaidSeconds,
} from '../game/ladder/state';
import type { Player } from '../game/Player';
import { type Person, peopleOn, person } from '../game/people/index';
import { publicCard } from '../game/people/publicCards';
import { PersonRow, rankRows, ranksOf } from '../game/rankings/rankings';
import { countDeed, setDeed } from '../game/tasks/deeds';

/** Number of players in an area's hall of fame. */
const HALL_SIZE = 50;
/** Ladder place (four stars in the gold league) and number of matches of players who start with everything. */
const [RICH_LEVEL, RICH_MATCHES] = [14, 3];

const playerInfo = (player: Player): Plain<QualifyingProto.SPlayer_Qualifying_S2C> => {
  const { level, highest, claimed, paid, since, fought, trials, season } = climber(player);
  return {
    level,
    hLevel: highest,
    hLevelTargeted: claimed,
    dailyBattleTimesTargeted: paid,
    cBattleTimes: battlesLeft(player),
    lHangUpTargetedDt: since,
    battleRecordL: matchesOf(player),
    dailyBattleTimes: fought,
    buyBattleTimes: ladderBattles.of(player).bought,
    promotionL: trials,
    season: Math.max(0, season),
  };
};

/** Each game server is an area with its own hall of fame. */
const areaOf = (player: Person) => gameServers.findIndex(({ id }) => id === player.server) + 1;

/** Fights a match. `watch` may show the battle to the player, and returns whether they have won. */
function fightMatch(player: Player, watch: (battle: Battle) => boolean) {
  const { world } = player;
  const other = opponentOf(player);
  demand(other && [player, other].every((who) => teamFor(who, Feature.Qualifying).length));
  const state = climber(player);
  const levels = [state.level, placeOf(other).level] as const;
  const battle = duel(BattleType.EBattleTypeQualifying, player, other, Feature.Qualifying);
  const isWon = watch(battle);
  const match = { uuid: battle.uuid, dt: world.now, ids: [player.id, other.role.id], levels, isWon } as const;
  keepMatch(player, match);
  ladderBattles.use(player);
  state.fought++;
  state.matches++;
  standAt(player, afterMatch(state, isWon));
  countDeed(player, TaskDeed.QualifyingTimes);
  setDeed(player, TaskDeed.QualifyingLevel, state.highest);
  return match;
}

rankRows(RankingType.RankingTypeServerQualifying, (realm) =>
  peopleOn(realm).flatMap((person) => {
    const { level } = placeOf(person);
    return level > 0 ? new PersonRow(level, person, JSON.stringify({ qualifyingLevel: level })) : [];
  }),
);

command('addQualifyingBattleTimes', (player, extra) => {
  ladderBattles.add(player, extra.num('times', 1));
});

command('changeQualifyingLevel', (player, extra) => {
  standAt(player, placeAt(Math.max(1, extra.num('level', 1))));
});

enrich('Qualifying', (player) => {
  if (!climber(player).level || climber(player).highest >= RICH_LEVEL) return;
  for (let i = 0; i < RICH_MATCHES; i++) {
    fightMatch(player, (battle) => outcomeOf(battle) === BattleOutcome.EBattleResultWin);
  }
  climber(player).fought = 2;
  standAt(player, placeAt(RICH_LEVEL));
});

export default handlers(QualifyingProto, {
  GetClientInfo: (player) => ({
    player: playerInfo(player),
    areaId: areaOf(player),
    areas: gameServers.length,
    thumbsUpRecord: Object.fromEntries(climber(player).praised.map((id) => [id, 1])),
  }),

  StartMatch(player) {
    demand(isSeasonOn(player.world.now) && battlesLeft(player) > 0);
    const match = fightMatch(
      player,
      (battle) => showBattle(player, battle).result === BattleOutcome.EBattleResultWin,
    );
    return { battleRecord: matchAs(player, match) };
  },

  BuyBattleTimes(player, { num }) {
    demand(climber(player).level);
    const clientCost = ladderBattles.buy(player, num);
    return { clientCost, player: playerInfo(player) };
  },

  ReceiveBattleTimesReward(player, { code }) {
    const state = climber(player);
    const row = QualifyingBattleTimesLO.get(code);
    demand(row && state.fought >= row.times && !state.paid.includes(code));
    state.paid.push(code);
    return { clientReward: give(player, amountsOf(row.rewards)), player: playerInfo(player) };
  },

  ReceiveHLevelReward(player, { code }) {
    const state = climber(player);
    const row = QualifyingHLevelLO.store.getValues().find((one) => one.code === code);
    demand(row && state.highest >= row.key && !state.claimed.includes(code));
    state.claimed.push(code);
    return { clientReward: give(player, amountsOf(row.rewards)), player: playerInfo(player) };
  },

  ReceiveHangUpRewards(player) {
    const state = climber(player);
    // By a clock that is ahead, as the client's may be, the next payment is due already.
    const now = player.world.now + CLOCK_TOLERANCE;
    const seconds = now - state.since;
    const amounts = earningsOf(state.level, seconds).filter(([, , num]) => num);
    demand(amounts.length);
    state.since = now - unpaidSeconds(state.level, seconds);
    return { clientReward: give(player, amounts), player: playerInfo(player) };
  },

  GetPublicRobot(player, { playerId }) {
    const other = person(player.world, playerId);
    demand(other);
    return { publicPlayer: publicCard(other, Feature.Qualifying) };
  },

  GetRankByAreaId({ world }, { areaId }) {
    const server = gameServers[areaId - 1]?.id;
    demand(server);
    const ranks = ranksOf({ world, server }, RankingType.RankingTypeServerQualifying).slice(0, HALL_SIZE);
    const praised = ranks.flatMap(
      ({ playerBaseInfo }) => person(world, Number(playerBaseInfo?.playerId)) ?? [],
    );
    const rankThumbsUpRecordMap = Object.fromEntries(praised.map((one) => [one.role.id, praiseOf(one)]));
    return { ranks, rankThumbsUpRecordMap };
  },

  ThumbsUpPlayer(player, { playerId, times }) {
    const state = climber(player);
    const { limit, rewards } = praiseRules();
    const other = person(player.world, playerId);
    demand(times === 1 && other && placeOf(other).level > 0);
    demand(state.praised.length < limit && !state.praised.includes(playerId));
    state.praised.push(playerId);
    praise(other);
    return {
      ...(rewards.length ? { clientReward: give(player, rewards) } : {}),
      thumbsUpRecord: Object.fromEntries(state.praised.map((id) => [id, 1])),
      rankThumbsUpRecordMap: { [playerId]: praiseOf(other) },
    };
  },
});

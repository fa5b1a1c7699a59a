import { Feature } from '#proxy/proto/CommonProto';
import { MailType } from '#proxy/proto/MailProto';
import { RankingType } from '#proxy/proto/RankingProto';
import * as SeasonArenaProto from '#proxy/proto/SeasonArenaProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { arenaStage } from '#rules/arena/points';
import { demand } from '../ErrorCode';
import {
  contestant,
  EVENINGS,
  giveTickets,
  seasonArena,
  seasonArenaOf,
  seasonCosts,
} from '../game/arena/season';
import { tellItems } from '../game/bag/tellMoney';
import { enrich } from '../game/dev/richPlayer';
import { give, take, times } from '../game/entities';
import { handlers } from '../game/handlers';
import type { Player } from '../game/Player';
import type { Realm } from '../game/people/index';
import { rankRows } from '../game/rankings/rankings';
import { rankReward } from '../game/rankings/rankRewards';
import { countDeed, noteRank } from '../game/tasks/deeds';
import { buyTries } from '../game/tries/buyTries';
import { asTimePasses, atEnd, sendMail, WEEKS } from '../game/world/index';

const ARENA = Feature.SeasonArena;

const infoOf = (player: Player) => {
  const arena = seasonArena(player);
  const { fought } = contestant(player);
  return { rank: arena.rankOf(player), grade: arena.scoreOf(player), dailyCount: fought };
};

for (const list of [RankingType.RankingTypeSeasonArenaDaily, RankingType.RankingTypeSeasonArenaWeek]) {
  rankRows(list, (realm) => seasonArena(realm).rows);
}

/** Mails all participants the reward for their rank. */
const mailRewards = (list: RankingType, kind: MailType) => (realm: Realm) => {
  for (const [i, { person }] of seasonArena(realm).standings.entries()) {
    sendMail(person, kind, rankReward(list, i + 1), [i + 1]);
  }
};
atEnd(
  'SeasonArenaDaily',
  EVENINGS,
  mailRewards(RankingType.RankingTypeSeasonArenaDaily, MailType.EMailTypeSeasonArenaDailyRank),
);
atEnd(
  'SeasonArenaWeek',
  WEEKS,
  mailRewards(RankingType.RankingTypeSeasonArenaWeek, MailType.EMailTypeSeasonArenaSeasonRank),
);

/** Gives the player the day's tickets, and tells the client. */
function bringTickets(player: Player): void {
  const tickets = giveTickets(player);
  if (tickets.length && player.isOnline) tellItems(player, tickets);
}

asTimePasses(function* (player, from, to) {
  bringTickets(player);
  if (seasonArenaOf(player).start) {
    yield* seasonArena(player).beChallenged(player, from, to);
  }
});

enrich('SeasonArena', (player) => {
  contestant(player);
  seasonArena(player).fillRecords(player);
});

export default handlers(SeasonArenaProto, {
  GetSeasonArenaInfo(player) {
    demand(contestant(player).start);
    bringTickets(player);
    return { info: infoOf(player) };
  },

  Refresh(player) {
    demand(contestant(player).start);
    const arena = seasonArena(player);
    arena.renewOffers(player);
    return { chalList: arena.offersTo(player) };
  },

  Challenge(player, { targetId }) {
    const state = contestant(player);
    const arena = seasonArena(player);
    const other = arena.offered(player, targetId);
    const stage = arenaStage(arena.scoreOf(player));
    const clientCost = take(player, seasonCosts());
    state.fought++;
    const outcome = arena.fight(player, other, stage);
    arena.renewOffers(player);
    countDeed(player, TaskDeed.ArenaChallengeTimes);
    noteRank(player, TaskDeed.ArenaChallengeRank, arena.rankOf(player));
    return { info: infoOf(player), chalList: arena.offersTo(player), clientCost, ...outcome };
  },

  BuyChallengeCount(player, { num }) {
    demand(contestant(player).start);
    // Each purchase begins with the first price, as the screen shows it.
    const clientCost = buyTries(player, ARENA, 0, num);
    return { clientCost, clientReward: give(player, times(seasonCosts(), num)) };
  },

  GetBattleRecord: (player) => ({ records: seasonArena(player).recordsOf(player) }),
});

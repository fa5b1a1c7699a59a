import { constAmounts } from '#config/constants';
import { ArenaZone } from '#proxy/proto/CommonProto';
import { MailType } from '#proxy/proto/MailProto';
import { RankingType } from '#proxy/proto/RankingProto';
import * as ServerArenaProto from '#proxy/proto/ServerArenaProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { MAX_ITEMS_AT_ONCE } from '#rules/growth/bag';
import { demand } from '../ErrorCode';
import { adventureOf } from '../game/adventure/state';
import type { Arena } from '../game/arena/Arena';
import { contestant } from '../game/arena/season';
import {
  letIn,
  newWeek,
  placesOfWar,
  prepareWar,
  serverArenaOf,
  warFights,
  zoneArena,
  zoneOf,
} from '../game/arena/war';
import { command } from '../game/dev/commands';
import { enrich } from '../game/dev/richPlayer';
import { take, times } from '../game/entities';
import { handlers } from '../game/handlers';
import type { Player } from '../game/Player';
import { rankRows } from '../game/rankings/rankings';
import { countDeed } from '../game/tasks/deeds';
import { asTimePasses, periodAt, sendMail, WEEKS } from '../game/world/index';

const ticket = () => constAmounts('ServerArenaChallengeCosts');

/** The arena of the player's zone. Refused if they don't take part. */
function demandArena(player: Player): Arena {
  const zone = zoneOf(player);
  demand(zone !== undefined);
  return zoneArena(player.world, zone);
}

function infoOf(player: Player) {
  const zone = zoneOf(player);
  const arena = zone === undefined ? undefined : zoneArena(player.world, zone);
  return {
    rank: arena?.rankOf(player) ?? 0,
    grade: arena?.scoreOf(player) ?? 0,
    dailyCount: warFights.left(player),
    buyChalCount: warFights.of(player).bought,
  };
}

/** Players see the ranking of their own zone. */
rankRows(
  RankingType.RankingTypeServerArena,
  ({ world }, asker) => zoneArena(world, (asker && zoneOf(asker)) ?? ArenaZone.Normal).rows,
);
rankRows(RankingType.RankingTypeServerArenaPeak, ({ world }) => zoneArena(world, ArenaZone.Peak).rows);

asTimePasses(function* (player, from, to) {
  if (!contestant(player).start) return;
  yield* prepareWar(player.world);
  const news = newWeek(player);
  if (news?.isIn) sendMail(player, MailType.EMailTypeServerArenaJoin, []);
  else if (news?.wasIn) sendMail(player, MailType.EMailTypeServerArenaNotJoin, [], [placesOfWar()]);
  if (!serverArenaOf(player).isIn) return;
  yield* demandArena(player).beChallenged(player, Math.max(from, periodAt(WEEKS, to).start), to);
});

command('joinServerArena', (player, extra) => {
  const zone = extra.num('zone');
  demand(ArenaZone[zone]);
  letIn(player, zone);
});

command('addWorldKingBattleTimes', (player, extra) => {
  demandArena(player);
  warFights.add(player, extra.num('times', 1));
});

enrich('ServerArena', (player) => {
  if (!serverArenaOf(player).isIn) letIn(player, ArenaZone.Master);
  demandArena(player).fillRecords(player);
});

export default handlers(ServerArenaProto, {
  GetServerArenaInfo(player) {
    const zone = zoneOf(player);
    return {
      info: infoOf(player),
      inWar: zone !== undefined,
      warType: zone,
      chalList: zone === undefined ? [] : zoneArena(player.world, zone).offersTo(player),
    };
  },

  Refresh(player) {
    const arena = demandArena(player);
    arena.renewOffers(player);
    return { chalList: arena.offersTo(player) };
  },

  Challenge(player, { targetId }) {
    const arena = demandArena(player);
    const other = arena.offered(player, targetId);
    demand(warFights.left(player) > 0);
    warFights.use(player);
    const outcome = arena.fight(player, other, adventureOf(player).record);
    arena.renewOffers(player);
    countDeed(player, TaskDeed.ArenaChallengeTimes);
    return { info: infoOf(player), chalList: arena.offersTo(player), ...outcome };
  },

  BuyChallengeCount(player, { num }) {
    demandArena(player);
    const clientCost = warFights.buy(player, num);
    return { clientCost, info: infoOf(player) };
  },

  UseCountItem(player, { num }) {
    demandArena(player);
    demand(num >= 1 && num <= MAX_ITEMS_AT_ONCE);
    const clientCost = take(player, times(ticket(), num));
    warFights.add(player, num);
    return { clientCost, info: infoOf(player) };
  },

  GetBattleRecord(player) {
    const zone = zoneOf(player);
    return { records: zone === undefined ? [] : zoneArena(player.world, zone).recordsOf(player) };
  },
});

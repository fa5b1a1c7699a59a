import { ServerBossBossLO, ServerBossTargetLO } from '#config/table/dungeons';
import { BattleType } from '#proxy/proto/BattleProto';
import { Feature } from '#proxy/proto/CommonProto';
import { MailType } from '#proxy/proto/MailProto';
import { RankingType } from '#proxy/proto/RankingProto';
import * as ServerBossProto from '#proxy/proto/ServerBossProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { targetsOf, targetsReached } from '#rules/boss/targets';
import { bossRounds, worldFights, worldFightsSold } from '#rules/boss/tries';
import { openDays } from '#rules/growth/openDays';
import { demand } from '../ErrorCode';
import { hasOpened } from '../game/adventure/state';
import { damageOf } from '../game/battles/battles';
import { challenge } from '../game/battles/challenge';
import { enemyTeam } from '../game/battles/teams';
import {
  bossInfo,
  endWeek,
  guildsIn,
  hurtIn,
  rankedWeek,
  tellOfBoss,
  thisWeek,
  worldBossOf,
} from '../game/bosses/worldBoss';
import { isCurrent, renew, weekdayOf } from '../game/days';
import { command } from '../game/dev/commands';
import { amountsOf, give, sums } from '../game/entities';
import { guildOf, prizeRank } from '../game/guild/state';
import { handlers } from '../game/handlers';
import type { Player } from '../game/Player';
import { cardOf, type Person, peopleOn, type Realm } from '../game/people/index';
import { rankBy, rankRows } from '../game/rankings/rankings';
import { rankReward } from '../game/rankings/rankRewards';
import { countDeed } from '../game/tasks/deeds';
import { DailyTries } from '../game/tries/DailyTries';
import type { World } from '../game/World';
import { asTimePasses, atEnd, sendMail, WEEKS } from '../game/world/index';

const isOpenToday = ({ world }: Realm) => openDays(Feature.ServerBoss).includes(weekdayOf(world.now));

const fights = new DailyTries('ServerBoss', worldFights, {
  feature: Feature.ServerBoss,
  most: worldFightsSold,
});
const fightsLeft = (player: Player): number => (isOpenToday(player) ? fights.left(player) : 0);

function guildHurt(player: Player): number {
  const id = cardOf(player).guild?.id;
  if (!id) return 0;
  return guildsIn(player, thisWeek(player)).find(({ guild }) => guild.id === id)?.hurt ?? 0;
}

const infoOf = (player: Player) => ({
  info: {
    bossInfo: bossInfo(player),
    hurt: hurtIn(player, thisWeek(player)),
    guildHurt: guildHurt(player),
    num: fightsLeft(player),
    buyNum: fights.of(player).bought,
  },
});

/** Adds the damage of a fight, and gives the rewards for totals reached for the first time. */
function strike(player: Player, damage: number) {
  const state = worldBossOf(player);
  // The total is only reset by the first fight of a week, since rankings show last week's until then.
  if (renew(state, 'week', thisWeek(player).number, { hurt: 0, paid: 0, guildId: 0 })) {
    countDeed(player, TaskDeed.ServerBossJoin);
  }
  countDeed(player, TaskDeed.ServerBossChallengeTimes);
  fights.use(player);
  state.last = damage;
  state.hurt += damage;
  state.guildId = guildOf(player)?.id ?? state.guildId;
  const targets = targetsOf(ServerBossTargetLO.store, bossInfo(player).code);
  const reached = targetsReached(targets, state.hurt);
  const due = targets.slice(state.paid, reached);
  state.paid = Math.max(state.paid, reached);
  if (tellOfBoss(player)) countDeed(player, TaskDeed.ServerBossKillTimes);
  return give(player, sums(due.flatMap(({ rewards }) => amountsOf(rewards))));
}

rankBy(RankingType.RankingTypePlayerServerBossHurt, (person) => hurtIn(person, rankedWeek(person)));
rankRows(RankingType.RankingTypeGuildServerBossHurt, (realm) =>
  guildsIn(realm, rankedWeek(realm)).map(({ guild, hurt }) => ({ key: hurt, guildBaseInfo: guild })),
);

/** Seconds between two messages about the boss's life, which neighbours reduce all the time. */
const NEWS_INTERVAL = 60;
/** Times of the last messages, by game server. */
const lastNews = new WeakMap<World, Map<number | undefined, number>>();
asTimePasses((player, _from, to) => {
  const { world, server } = player;
  const newsTimes = lastNews.get(world) ?? new Map<number | undefined, number>();
  lastNews.set(world, newsTimes);
  if (!isOpenToday(player) || to < (newsTimes.get(server) ?? 0) + NEWS_INTERVAL) return;
  newsTimes.set(server, to);
  tellOfBoss(player);
});

/** Mails the week's rewards on Monday. */
atEnd('ServerBoss', WEEKS, (realm, week) => {
  endWeek(realm, week);
  const fighters = peopleOn(realm)
    .map((person) => ({ person, hurt: hurtIn(person, week) }))
    .filter(({ hurt }) => hurt > 0)
    .sort((a, b) => b.hurt - a.hurt);
  const guilds = guildsIn(realm, week).flatMap(({ guild }) => guild.id ?? []);
  const send = (person: Person, kind: MailType, list: RankingType, rank: number) =>
    rank > 0 && sendMail(person, kind, rankReward(list, rank), [rank]);
  fighters.forEach(({ person }, i) => {
    send(person, MailType.EMailTypeServerBossPlayerHurt, RankingType.RankingTypePlayerServerBossHurt, i + 1);
    const guildRank = prizeRank(guilds, person, worldBossOf(person).guildId);
    send(
      person,
      MailType.EMailTypeServerBossGuildHurt,
      RankingType.RankingTypeGuildServerBossHurt,
      guildRank,
    );
  });
});

/** Moves the server's clock to a day on which the boss can be fought. */
command('DebugOpenServerBoss', (player) => {
  while (!isOpenToday(player)) player.world.skipDay();
});

export default handlers(ServerBossProto, {
  GetServerBossInfo: infoOf,

  Challenge(player) {
    const boss = ServerBossBossLO.get(bossInfo(player).code);
    demand(hasOpened(player, Feature.ServerBoss) && fightsLeft(player) > 0);
    challenge(
      player,
      {
        type: BattleType.EBattleTypeServerBoss,
        feature: Feature.ServerBoss,
        enemies: enemyTeam(boss),
        maxRound: bossRounds(),
      },
      (_, record) => ({ clientReward: strike(player, damageOf(record)) }),
    );
    return infoOf(player);
  },

  /** Uses a fight, and repeats the damage of the last one. */
  Sweep(player) {
    const state = worldBossOf(player);
    demand(isCurrent(state, 'week', thisWeek(player).number) && state.last > 0 && fightsLeft(player) > 0);
    const clientReward = strike(player, state.last);
    return { ...infoOf(player), clientReward };
  },

  BuyChallengeNum(player, { num }) {
    demand(isOpenToday(player));
    const clientCost = fights.buy(player, num);
    return { ...infoOf(player), clientCost };
  },
});

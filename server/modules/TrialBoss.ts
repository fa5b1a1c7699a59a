import { TrialBossBossLO, TrialBossTargetLO } from '#config/table/dungeons';
import { BattleType } from '#proxy/proto/BattleProto';
import { Feature } from '#proxy/proto/CommonProto';
import { RankingType } from '#proxy/proto/RankingProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import * as TrialBossProto from '#proxy/proto/TrialBossProto';
import { targetsOf, targetsReached } from '#rules/boss/targets';
import { bossRounds, fieldFights } from '#rules/boss/tries';
import { openDays } from '#rules/growth/openDays';
import { demand } from '../ErrorCode';
import { hasOpened } from '../game/adventure/state';
import { damageOf } from '../game/battles/battles';
import { challenge } from '../game/battles/challenge';
import { enemyTeam } from '../game/battles/teams';
import { MARK_REACHED } from '../game/bosses/fieldBoss';
import { neighboursBlows } from '../game/bosses/neighbours';
import { dayOf, isCurrent, midnight, renew, weekdayOf } from '../game/days';
import { amountsOf, give } from '../game/entities';
import { handlers } from '../game/handlers';
import type { Player } from '../game/Player';
import { part } from '../game/part';
import type { Person } from '../game/people/index';
import { rankBy } from '../game/rankings/rankings';
import { countDeed } from '../game/tasks/deeds';
import { DailyTries } from '../game/tries/DailyTries';

const own = part('TrialBoss', () => ({
  /** Day to which `hurt` belongs. */
  day: 0,
  /** Highest damage of one fight. */
  hurt: 0,
}));

const fights = new DailyTries('TrialBoss', fieldFights);

function today(player: Player) {
  const state = own(player);
  renew(state, 'day', dayOf(player.world.now), { hurt: 0 });
  return state;
}

const infoOf = (player: Player) => ({ info: { hurt: today(player).hurt, num: fights.left(player) } });

/** Counts a fight with today's boss, and gives its rewards. */
function finishFight(player: Player, damage: number) {
  const targets = targetsOf(TrialBossTargetLO.store, weekdayOf(player.world.now));
  const reached = targetsReached(targets, damage);
  countDeed(player, TaskDeed.TrialBossTimes, 1, reached ? MARK_REACHED : undefined);
  return give(player, amountsOf(targets[reached - 1]?.rewards));
}

/** Highest damage that a player or neighbour has dealt in one fight today. */
function hurtToday(person: Person): number {
  const { now } = person.world;
  const state = own(person);
  if (isCurrent(state, 'day', dayOf(now))) return state.hurt;
  return Math.max(0, ...neighboursBlows(person, Feature.TrialBoss, midnight(now), now));
}
rankBy(RankingType.RankingTypeTrialBossHurt, hurtToday);

export default handlers(TrialBossProto, {
  GetTrialBossInfo: infoOf,

  Challenge(player) {
    const weekday = weekdayOf(player.world.now);
    const boss = openDays(Feature.TrialBoss).includes(weekday) && TrialBossBossLO.get(weekday);
    demand(boss && hasOpened(player, Feature.TrialBoss));
    demand(fights.left(player) > 0);
    challenge(
      player,
      {
        type: BattleType.EBattleTypeTrialBoss,
        feature: Feature.TrialBoss,
        enemies: enemyTeam(boss),
        maxRound: bossRounds(),
      },
      (_, record) => {
        const hurt = damageOf(record);
        const state = today(player);
        fights.use(player);
        state.hurt = Math.max(state.hurt, hurt);
        return { clientReward: finishFight(player, hurt) };
      },
    );
    return infoOf(player);
  },

  /** Uses a fight, and repeats the best one of the day. */
  Sweep(player) {
    const { hurt } = today(player);
    demand(hurt > 0 && fights.left(player) > 0);
    fights.use(player);
    return { ...infoOf(player), clientReward: finishFight(player, hurt) };
  },
});

import { ActivityTaskLO, HonorOrderLevelLO } from '#config/table/activities';
import { PropertyColorLO } from '#config/table/items';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { ColorType, EntityType } from '#proxy/proto/CommonProto';
import { Experience } from '#proxy/proto/ExpProto';
import { challenges, EXP_PER_LEVEL } from '#server/game/activities/honour';
import { passSteps } from '#server/game/activities/passGifts';
import { blank, rows } from '../format/TableContent';
import { chipCode, heroCode, item } from './codes';
import { range } from './curves';
import { roster } from './roster';
import { say } from './say';

const LEVELS = 30;
/** Every tenth level brings the shards of a hero. */
const LEVELS_PER_HERO = 10;
const SHARDS = 30;
const heroes = roster
  .filter(({ color }) => color === ColorType.EColorTypeOrange)
  .slice(0, LEVELS / LEVELS_PER_HERO);

const experiences = [
  [
    Experience.EExpTypeSeasonArenaWarOrder,
    say('赛季赠礼经验', 'Arena Pass Experience'),
    say(
      '每日挑战对手、日结算和周结算可获得经验',
      'Earned by each fight in the arena, and at the end of each day and week',
    ),
  ],
  [
    Experience.EExpTypeTrialBossWarOrder,
    say('猎人战令经验', "Hunter's Pass Experience"),
    say(
      '每日进行挑战BOSS和伤害达标可获得经验',
      'Earned by each fight against a wild boss, and more for enough damage',
    ),
  ],
] as const;

export default [
  rows(
    HonorOrderLevelLO,
    passSteps(range(1, LEVELS)).map(({ at: level, free = [], paid }) => {
      const { kind } = heroes[Math.ceil(level / LEVELS_PER_HERO) - 1];
      const isRare = level % LEVELS_PER_HERO === 0;
      return {
        code: 303000 + level,
        level,
        activityType: ActivityType.HonorOrder,
        exp: (level - 1) * EXP_PER_LEVEL,
        isRareRewards: Number(isRare),
        heroCode: isRare ? heroCode(kind, 1) : 0,
        freeRewards: free,
        payRewards: isRare ? [item(chipCode(kind), SHARDS)] : paid,
      };
    }),
  ),
  rows(
    ActivityTaskLO,
    challenges.map(({ code, target, desc, rewards }) => ({ code, target: [target], desc, rewards })),
  ),
  rows(
    PropertyColorLO,
    experiences.map(([code, name, desc]) => ({
      ...blank(PropertyColorLO),
      type: EntityType.EEntityTypeExp,
      code,
      icon: 'exp',
      color: 2,
      name,
      shortDesc: name,
      desc,
      showType: '2',
    })),
  ),
];

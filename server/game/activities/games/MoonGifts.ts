import { ActivityType } from '#proxy/proto/ActivityProto';
import { dailyRuns, MOON } from '#rules/activities/skillRuns';
import { diamonds, Item, item, share } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { dayOf } from '../../days';
import { activity, type Shows } from '../activity';
import { festival, type Runs } from '../runs';
import { runsOfSkill, type SkillRuns, tierRows } from '../runsOfSkill';

const runs: SkillRuns = {
  isDaily: true,
  pointTime: 0.25,
  tiers: [
    [5, [share(50, Item.Honey)]],
    [10, [item(Item.WishStar, 3)]],
    [15, [share(100)]],
    [20, [diamonds(10)]],
    [30, [item(Item.WishStar, 5)]],
    [40, [diamonds(20)]],
    [50, [item(Item.SummonTicket, 1)]],
  ],
};

/** Both open from their festivals' screens. */
const editions: readonly (readonly [code: ActivityType, shows: Shows, runs: Runs])[] = [
  [
    ActivityType.FairyFlying,
    { title: say('嫦娥奔月', 'To the Moon'), icon: 'full-moon-face', mood: 'night' },
    festival(1),
  ],
  [
    ActivityType.Activity6017,
    { title: say('元宵盛会', 'Lantern Games'), icon: 'fireworks', mood: 'night' },
    festival(3),
  ],
];

for (const [code, shows, when] of editions) {
  activity({
    code,
    runs: when,
    rule: dailyRuns,
    shows: {
      ...shows,
      help: say(
        `点击屏幕向上投掷，碰到目标就得分，每第${MOON.large}个更大、得${MOON.largePoints}分。失误${MOON.lives}次后结束。不限次数，每天按当天的最好成绩发放奖励，每档一次。`,
        `Tap to throw. Every hit scores; every ${MOON.large} throws there is a larger one, worth ${MOON.largePoints}. After ${MOON.lives} misses the run is over. Play as often as you like: your best run of the day brings all rewards up to its mark, once a day.`,
      ),
    },
    config: [
      tierRows(runs),
      [
        [
          [say('点击屏幕，向上投掷', 'Tap to throw')],
          [say('要算好它会荡到哪里', 'Aim where it will be')],
          [say(`失误${MOON.lives}次就结束`, `It ends after ${MOON.lives} misses`)],
        ],
      ],
    ] as const,
    ...runsOfSkill(runs),
    enrich: (act) => void Object.assign(act.own, { best: 12, day: dayOf(act.now) }),
  });
}

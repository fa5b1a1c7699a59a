import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { dailyRuns } from '#rules/activities/skillRuns';
import { diamonds, Item, item, share } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { dayOf } from '../../days';
import { activity } from '../activity';
import { weekly } from '../runs';
import { runsOfSkill, type SkillRuns, tierRows } from '../runsOfSkill';

const runs: SkillRuns = {
  isDaily: true,
  pointTime: 2,
  tiers: [
    [5, [share(50, Item.Honey)]],
    [10, [share(100)]],
    [15, [diamonds(10)]],
    [20, [item(Item.WishStar, 3)]],
    [25, [share(50, Item.Honey)]],
    [30, [share(100)]],
    [35, [diamonds(20)]],
    [40, [item(Item.WishStar, 5)]],
    [45, [item(Item.Torch, 1)]],
    [50, [item(Item.SummonTicket, 1)]],
  ],
};

activity({
  code: ActivityType.BirdieJump,
  shows: {
    title: say('小鸟快飞', 'Fly, Bird!'),
    icon: 'bird',
    mood: 'day',
    entrance: Entrance.CYCLE,
    place: 5,
    help: [
      [say('小鸟快飞', 'Fly, Bird!'), 1],
      [
        say(
          '点击屏幕让小鸟向上飞，穿过木桩之间的空隙。碰到木桩或飞出画面就结束。',
          'Tap to flap, and fly through the gaps between the trunks. Touch one or leave the screen, and the run is over.',
        ),
      ],
      [
        say(
          '不限次数，不用道具。每天按当天的最好成绩发放奖励，每档一次。',
          'Play as often as you like, for free. Your best run of the day brings all rewards up to its mark, once a day.',
        ),
      ],
    ],
  },
  runs: weekly(11, 12),
  rule: dailyRuns,
  config: [
    tierRows(runs),
    [
      [
        [say('点击屏幕，小鸟向上飞', 'Tap to flap')],
        [say('穿过木桩之间的空隙', 'Fly through the gaps')],
        [say('不限次数，奖励每天可得', 'Free, with daily rewards')],
      ],
    ],
  ] as const,
  ...runsOfSkill(runs),
  enrich: (act) => void Object.assign(act.own, { best: 12, day: dayOf(act.now) }),
});

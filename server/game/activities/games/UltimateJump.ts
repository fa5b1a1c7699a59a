import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { jumpRuns } from '#rules/activities/skillRuns';
import { diamonds, Item, item, share } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { activity } from '../activity';
import { weekly } from '../runs';
import { runsOfSkill, type SkillRuns, tierRows } from '../runsOfSkill';

const runs: SkillRuns = {
  pointTime: 0.4,
  tiers: [
    [10, [share(300, Item.Honey)]],
    [20, [share(600)]],
    [30, [diamonds(30)]],
    [40, [item(Item.WishStar, 10)]],
    [50, [item(Item.SummonTicket, 1)]],
    [60, [item(Item.Torch, 3)]],
    [70, [diamonds(50)]],
    [80, [item(Item.WishStar, 20)]],
    [90, [item(Item.RedShard, 5)]],
    [100, [item(Item.SummonTicket, 5)]],
  ],
};

/** Chance of each kind of block, in ten-thousandths. */
const weights = [1500, 1500, 1500, 1200, 1200, 1000, 800, 700, 600];
/** Distance between two blocks, in pixels. */
const [MIN_DISTANCE, MAX_DISTANCE] = [290, 450];
const [MIDDLE_POINTS, POINTS, DOUBLE_FACTOR] = [2, 1, 2];
/** Distance that a player slides on ice, in pixels. */
const SLIDE = 25;

activity({
  code: ActivityType.UltimateJump,
  shows: {
    title: say('终极跳跃', 'Hop!'),
    icon: 'rabbit-face',
    mood: 'day',
    entrance: Entrance.CYCLE,
    place: 5,
    help: [
      [say('终极跳跃', 'Hop!'), 1],
      [
        say(
          `按住屏幕蓄力，松开起跳：按得越久，跳得越远。跳上下一块得${POINTS}分，正中心得${MIDDLE_POINTS}分。`,
          `Press and hold, then let go: the longer you hold, the further you jump. You score ${POINTS} for the next block, and ${MIDDLE_POINTS} for its very middle.`,
        ),
      ],
      [
        say(
          '金色方块得分翻倍；冰块上会再滑一小段。掉下去就结束。',
          'Golden blocks count double; on ice you slide on a little. Fall, and the run is over.',
        ),
      ],
      [
        say(
          '不限次数，不用道具。活动期间按最好成绩发放奖励，每档一次。',
          'Play as often as you like, for free. Your best run brings all rewards up to its mark, once.',
        ),
      ],
    ],
  },
  runs: weekly(8, 12),
  rule: jumpRuns,
  config: [
    tierRows(runs),
    [
      weights.map((weight, kind) => [kind, 0, 0, weight] as const),
      ...([[MIN_DISTANCE, MAX_DISTANCE], MIDDLE_POINTS, POINTS, DOUBLE_FACTOR, SLIDE] as const),
      [
        [say('按住蓄力，松开起跳', 'Hold, then let go to jump')],
        [say('正中心得分更多', 'The middle counts more')],
        [say('金色方块得分翻倍', 'Gold counts double')],
      ],
    ],
  ] as const,
  ...runsOfSkill(runs),
  enrich: (act) => void Object.assign(act.own, { best: 17 }),
});

import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { turntable } from '#rules/activities/turntable';
import { diamonds, Item, item } from '#tables/game/codes';
import { say } from '#tables/game/say';
import type { Amount } from '../../entities';
import type { Act } from '../Act';
import { activity } from '../activity';
import { weekly } from '../runs';
import { type PaidByStage, stageGift } from '../stageGift';

interface Luck extends PaidByStage {
  /** Runs since the best cell came. */
  misses: number;
}

const BEST = 8;
/** The best cell comes with this run at the latest. */
const CERTAIN = 50;

/** Around the track from the upper left: chance in 1000, and what there is. */
const cells: readonly (readonly [chance: number, gift: (act: Act<Luck>) => Amount])[] = [
  [120, (act) => stageGift(act, Currency.EPropertyTypeGold, 0.1)],
  [100, (act) => stageGift(act, Item.Honey, 0.15)],
  [75, () => diamonds(10)],
  [120, (act) => stageGift(act, Item.Iron, 0.1)],
  [45, () => item(Item.Torch, 1)],
  [100, (act) => stageGift(act, Item.SummonerFeather, 0.15)],
  [75, () => item(Item.WishStar, 2)],
  [25, () => item(Item.SummonTicket, 3)],
  [120, (act) => stageGift(act, Item.Honey, 0.1)],
  [45, () => diamonds(30)],
  [100, (act) => stageGift(act, Currency.EPropertyTypeGold, 0.15)],
  [75, () => item(Item.Horn, 2)],
];

/** The cell where a run ends, from 1. */
function draw({ random }: { random(): number }, misses: number): number {
  if (misses + 1 >= CERTAIN) return BEST;
  let left = random() * cells.reduce((sum, [chance]) => sum + chance, 0);
  const place = cells.findIndex(([chance]) => {
    left -= chance;
    return left < 0;
  });
  return place + 1 || cells.length;
}

activity({
  code: ActivityType.Turntable,
  shows: {
    title: say('幸运赛道', 'Race'),
    icon: 'racing-car',
    mood: 'dusk',
    entrance: Entrance.CYCLE,
    place: 4,
    help: [
      [say('幸运赛道', 'Race'), 1],
      [
        say(
          '冒险收益中每48分钟获得1份燃料，每份燃料可跑一次。',
          "The adventure's earnings bring fuel every 48 minutes. It is good for one run.",
        ),
      ],
      [
        say(
          '召唤券概率2.5%，距上次获得后的第50次必得。',
          'The summoning tickets come with a chance of 2.5 %, and with the 50th run since the last time for certain.',
        ),
      ],
      [
        say(
          '其他奖励：2种各4.5%，3种各7.5%，3种各10%，3种各12%。',
          'The others: two of 4.5 % each, three of 7.5 %, three of 10 % and three of 12 %.',
        ),
      ],
    ],
  },
  runs: weekly(7, 12),
  rule: turntable,
  config: (act: Act<Luck>) =>
    [
      [item(Item.Fuel, 1)],
      cells.map(([chance, gift], place) => [place + 1, chance, [gift(act)]] as const),
    ] as const,
  keeps: () => ({ stage: 0, misses: 0 }),
  tell: () => ({}),
  grants: () => ({ finds: [Item.Fuel] }),
  operate(act, args) {
    const times = args.num('times');
    if (times !== 1 && times !== 10) return undefined;
    let { misses } = act.own;
    const bingo = Array.from({ length: times }, () => {
      const cell = draw(act.player.world, misses);
      misses = cell === BEST ? 0 : misses + 1;
      return cell;
    });
    return {
      costs: [item(Item.Fuel, times)],
      gives: bingo.map((cell) => cells[cell - 1][1](act)),
      tells: { bingo },
      after() {
        act.own.misses = misses;
      },
    };
  },
});

import { ActivityType } from '#proxy/proto/ActivityProto';
import { EatingDeed, eating, MAX_EATEN_AT_ONCE } from '#rules/activities/eating';
import { FIND_TIME } from '#rules/growth/earnings';
import { diamonds, Item, item } from '#tables/game/codes';
import { say } from '#tables/game/say';
import type { Extra } from '../../dev/commands';
import type { Act } from '../Act';
import { activity, type Outcome, type Shows } from '../activity';
import { festival, type Runs } from '../runs';

interface Eater {
  points: number;
  /** Number of dishes since the last prize. */
  misses: number;
}

/** Chance that a dish hides a ticket, and the number of dishes after which one is certain. */
const [TICKET_CHANCE, MAX_DISHES_TO_TICKET] = [0.08, 20];

/** Food left over from other events can be eaten, too. */
const otherFoods = [Item.Chocolate, Item.Apple, Item.RoastChicken, Item.Lollipop];

/** Id, points and reward of each goal. */
const targets = [
  [1, 10, [item(Item.WishStar, 5)]],
  [2, 30, [item(Item.SummonTicket, 1)]],
  [3, 60, [diamonds(50)]],
  [4, 100, [item(Item.SummonTicket, 2)]],
  [5, 150, [item(Item.SummonTicket, 3)]],
] as const;

const festivals: readonly (readonly [code: ActivityType, food: Item, shows: Shows, runs: Runs])[] = [
  [
    ActivityType.MoonCakeEating,
    Item.MoonCake,
    { title: say('月饼大会', 'Moon Cakes'), icon: 'moon-cake', mood: 'night' },
    festival(1),
  ],
  [
    ActivityType.TangYuanEating,
    Item.SweetDumpling,
    { title: say('齐聚团圆', 'Sweet Dumplings'), icon: 'dumpling', mood: 'night' },
    festival(3),
  ],
];

const help = say(
  `挂机收益中每${FIND_TIME}分钟获得1份节日美食，其他活动剩下的食物也可以吃。每份1积分，达到积分即可领取奖励。每份有${100 * TICKET_CHANCE}%的概率吃出招募券，最多第${MAX_DISHES_TO_TICKET}份必得。`,
  `Your adventure earns you a festival treat every ${FIND_TIME} minutes, and food left over from other events counts too. Each is worth a point, and points bring rewards. The chance of a summoning ticket is ${100 * TICKET_CHANCE}%, and after ${MAX_DISHES_TO_TICKET - 1} without one the next is sure to have it.`,
);

for (const [code, food, shows, runs] of festivals) {
  const foods = [food, ...otherFoods];
  const eat = (act: Act<Eater>, args: Extra): Outcome | undefined => {
    const [dish, num] = [args.num('itemCode'), args.num('num')];
    if (!foods.includes(dish) || num < 1 || num > MAX_EATEN_AT_ONCE) return undefined;
    let { misses } = act.own;
    const bingo = Array.from({ length: num }, () => {
      const hasPrize = misses + 1 >= MAX_DISHES_TO_TICKET || act.player.world.random() < TICKET_CHANCE;
      misses = hasPrize ? 0 : misses + 1;
      return hasPrize ? [item(Item.SummonTicket, 1)] : [];
    }).flat();
    return {
      costs: [item(dish, num)],
      gives: bingo,
      tells: { bingo },
      after() {
        act.own.points += num;
        act.own.misses = misses;
      },
    };
  };

  activity({
    code,
    runs,
    rule: eating,
    shows: { ...shows, help },
    config: [foods.map((dish) => [dish] as const), targets],
    keeps: (last?: Eater): Eater => ({ points: 0, misses: last?.misses ?? 0 }),
    tell: (act: Act<Eater>) => ({
      grade: act.own.points,
      targeted: act.takenOf(targets.map(([id]) => id)),
    }),
    grants: () => ({ finds: [food] }),
    operate(act, args) {
      if (args.num('operType') === EatingDeed.Eat) return eat(act, args);
      const [id, points, gives] = targets.find(([code]) => code === args.num('itemCode')) ?? [];
      if (!id || act.taken(id) || act.own.points < points) return undefined;
      return { id, gives };
    },
    enrich(act) {
      act.own.points = 45;
      for (const id of [1, 2]) act.take(id);
    },
  });
}

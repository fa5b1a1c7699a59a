import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { diceBoard } from '#rules/activities/diceBoard';
import { diamonds, Item, item } from '#tables/game/codes';
import { say } from '#tables/game/say';
import type { Amount } from '../../entities';
import type { Act } from '../Act';
import { activity } from '../activity';
import { weekly } from '../runs';
import { type PaidByStage, stageGift } from '../stageGift';

interface Journey extends PaidByStage {
  place: number;
  laps: number;
}

/** What the plain places bring, one after the other, between the buildings. */
const things = [
  Currency.EPropertyTypeGold,
  Item.Honey,
  Item.WishStar,
  Item.Iron,
  Item.SummonerFeather,
  'gems',
];
const buildings: Readonly<Partial<Record<number, string>>> = {
  5: 'circus_tent',
  11: 'castle',
  17: 'fountain',
  20: 'ferris_wheel',
};
/** The start brings nothing. */
const PLACES = 24;
const SHARE = 0.1;

const thing = (act: Act<Journey>, kind: (typeof things)[number], more = 1): Amount => {
  if (kind === 'gems') return diamonds(5 * more);
  return kind === Item.WishStar ? item(kind, more) : stageGift(act, Number(kind), SHARE * more);
};

/** Place, what it brings, and how a building looks: that brings one of its things, three times as much as others. */
function cellsOf(act: Act<Journey>) {
  return Array.from({ length: PLACES - 1 }, (_, i): readonly [number, Amount[], string] => {
    const building = buildings[i + 1];
    if (!building) return [i + 1, [thing(act, things[i % things.length])], ''];
    return [i + 1, things.map((kind) => thing(act, kind, 3)), building];
  });
}

/** Laps and the tickets for them. */
const laps = [
  [1, 1],
  [3, 1],
  [6, 2],
  [10, 2],
  [15, 3],
  [20, 3],
  [25, 4],
  [30, 4],
] as const;

activity({
  code: ActivityType.DiceBoard,
  shows: {
    title: say('幸运骰子', 'Dice'),
    icon: 'game-die',
    mood: 'day',
    entrance: Entrance.CYCLE,
    place: 4,
    help: [
      [say('幸运骰子', 'Dice'), 1],
      [
        say(
          '冒险收益中每48分钟获得1个骰子，每个骰子可投掷一次。',
          "The adventure's earnings bring a die every 48 minutes. Each is good for one throw.",
        ),
      ],
      [
        say(
          '骰子的六个点数概率相同。停在哪里就获得哪里的奖励，建筑随机给出一种，数量是其他格子的三倍。',
          'All six numbers are equally likely. You get what lies where you stop; a building gives one of its things, three times as much as elsewhere.',
        ),
      ],
      [
        say(
          '一圈24格，平均约7次投掷。完成指定圈数可领取召唤券。',
          'A lap has 24 places, some seven throws. Laps bring summoning tickets.',
        ),
      ],
    ],
  },
  runs: weekly(1, 12),
  rule: diceBoard,
  config: (act: Act<Journey>) =>
    [
      cellsOf(act),
      [item(Item.LuckyDie, 1)],
      0,
      laps.map(([at, tickets]) => [at, [item(Item.SummonTicket, tickets)]] as const),
      0,
      5,
      'ssy_bg_dice',
    ] as const,
  keeps: () => ({ stage: 0, place: 0, laps: 0 }),
  tell: (act) => ({
    id: act.own.place,
    round: act.own.laps,
    targeted: act.takenOf(laps.map(([at]) => at)),
  }),
  grants: () => ({ finds: [Item.LuckyDie] }),
  operate(act, args) {
    const times = args.num('times');
    if (times !== 1 && times !== 10) return undefined;
    const { random } = act.player.world;
    const cells = cellsOf(act);
    const stepList = Array.from({ length: times }, () => 1 + Math.floor(random() * 6));
    let way = act.own.place;
    const gives = stepList.flatMap((steps) => {
      way += steps;
      const [, gifts = []] = cells[(way % PLACES) - 1] ?? [];
      return gifts.length ? [gifts[Math.floor(random() * gifts.length)]] : [];
    });
    return {
      costs: [item(Item.LuckyDie, times)],
      gives,
      tells: { stepList },
      after() {
        act.own.place = way % PLACES;
        act.own.laps += Math.floor(way / PLACES);
      },
    };
  },
  enrich(act) {
    Object.assign(act.own, { place: 8, laps: 4 });
    act.take(1);
    act.take(3);
  },
});

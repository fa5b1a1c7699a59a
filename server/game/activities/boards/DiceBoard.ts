import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { diceBoard, RING_DICE } from '#rules/activities/diceBoard';
import { pickAny } from '#rules/draw/pick';
import { FIND_TIME } from '#rules/growth/earnings';
import { diamonds, Item, item, share } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { type Amount, times } from '../../entities';
import { activity } from '../activity';
import { type Runs, weekly } from '../runs';

/** Rewards of the plain cells, repeated around the board. */
const plainRewards = [
  share(10),
  share(10, Item.Honey),
  item(Item.WishStar, 1),
  share(10, Item.Iron),
  share(10, Item.SummonerFeather),
  diamonds(5),
];
interface Board {
  readonly code: number;
  readonly title: string;
  readonly runs: Runs;
  /** Background picture; clients know the positions of its cells by this name. */
  readonly picture: string;
  /** Number of cells, with the start, which brings nothing. */
  readonly places: number;
  /** Pictures of the buildings, by their cells. */
  readonly buildings: Readonly<Partial<Record<number, string>>>;
}

const boards: readonly Board[] = [
  {
    code: ActivityType.DiceBoard,
    title: say('幸运骰子', 'Dice'),
    runs: weekly(1, 12),
    picture: 'ssy_bg_dice',
    places: 24,
    buildings: { 5: 'circus_tent', 11: 'castle', 17: 'fountain', 20: 'ferris_wheel' },
  },
  {
    code: RING_DICE,
    title: say('环城骰子', 'City Dice'),
    runs: weekly(10, 12),
    picture: 'qrjhd_bg_lqxy',
    places: 20,
    buildings: { 3: 'circus_tent', 10: 'castle', 17: 'ferris_wheel' },
  },
];

/** A building brings one of the plain cells' rewards at random, multiplied by this. */
const BUILDING_FACTOR = 3;
const MEAN_THROW = 3.5;

/** Cell number, its possible rewards, and the building's picture. */
const cellsOf = ({ places, buildings }: Board) =>
  Array.from({ length: places - 1 }, (_, i): readonly [number, Amount[], string] => {
    const building = buildings[i + 1];
    return building
      ? [i + 1, times(plainRewards, BUILDING_FACTOR), building]
      : [i + 1, [plainRewards[i % plainRewards.length]], ''];
  });

/** Completed laps, and the tickets for them. On the longer board the last goal takes about 180 of a week's 210 dice. */
const laps = [
  [1, 1],
  [3, 1],
  [6, 2],
  [10, 2],
  [14, 3],
  [18, 3],
  [22, 4],
  [26, 4],
] as const;

for (const board of boards) {
  const { code, title, runs, picture, places } = board;
  const throws = Math.round(places / MEAN_THROW);
  const cells = cellsOf(board);
  activity({
    code,
    ...(code === ActivityType.DiceBoard ? {} : { typeCode: ActivityType.DiceBoard }),
    shows: {
      title,
      icon: 'game-die',
      mood: 'day',
      entrance: Entrance.CYCLE,
      place: 4,
      help: [
        [title, 1],
        [
          say(
            `挂机收益中每${FIND_TIME}分钟获得1个骰子，每个骰子可投掷一次。`,
            `Your adventure earns you a die every ${FIND_TIME} minutes. Each is good for one throw.`,
          ),
        ],
        [
          say(
            `骰子的六个点数概率相同。停在哪里就获得哪里的奖励，建筑随机给出一种，数量是其他格子的${BUILDING_FACTOR}倍。`,
            `All six numbers are equally likely. You get the reward you land on. A building gives one of its rewards at random, ${BUILDING_FACTOR} times as much as other spaces.`,
          ),
        ],
        [
          say(
            `一圈${places}格，平均约${throws}次投掷。完成指定圈数可领取招募券。`,
            `A lap has ${places} spaces and takes about ${throws} throws. Complete laps to earn summoning tickets.`,
          ),
        ],
      ],
    },
    runs,
    rule: diceBoard,
    config: [
      cells,
      [item(Item.LuckyDie, 1)],
      0,
      laps.map(([at, tickets]) => [at, [item(Item.SummonTicket, tickets)]] as const),
      0,
      5,
      picture,
    ] as const,
    // The next edition begins where the player stood, so that the steps taken still count for a lap.
    keeps: (last?: { place: number; laps: number }) => ({ place: last?.place ?? 0, laps: 0 }),
    tell: (act) => ({
      id: act.own.place,
      round: act.own.laps,
      targeted: act.takenOf(laps.map(([at]) => at)),
    }),
    grants: () => ({ finds: [Item.LuckyDie] }),
    operate(act, args) {
      const throws = args.num('times');
      if (throws !== 1 && throws !== 10) return undefined;
      const { random } = act.player.world;
      const stepList = Array.from({ length: throws }, () => 1 + Math.floor(random() * 6));
      let place = act.own.place;
      const gives = stepList.flatMap((steps) => {
        place += steps;
        const [, gifts = []] = cells[(place % places) - 1] ?? [];
        return gifts.length ? [pickAny(gifts, random())] : [];
      });
      return {
        costs: [item(Item.LuckyDie, throws)],
        gives,
        tells: { stepList },
        after() {
          act.own.place = place % places;
          act.own.laps += Math.floor(place / places);
        },
      };
    },
    enrich(act) {
      Object.assign(act.own, { place: 8, laps: 4 });
      act.take(1);
      act.take(3);
    },
  });
}

import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { completeLines, drawBed, lightGrid, linesOf } from '#rules/activities/lightGrid';
import { diamonds, Item, item, share } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { times } from '../../entities';
import type { Act } from '../Act';
import { activity, type Outcome } from '../activity';
import { weekly } from '../runs';

/** Beds on a side. */
const BEDS = 4;
const ALL = BEDS ** 2;
/** A bare bed is certain after each miss, so the last flower takes two tries at most. Tried out: until the first line. */
const [FIRST_LINE, MEAN, MOST] = [11, Math.round(ALL + (ALL - 1) / 2), 2 * ALL - 1];
/** What each try brings. */
const TREAT = share(10, Item.Honey);

const seedlings = (num: number) => item(Item.Seedling, num);
const chests = [
  [4, [diamonds(10)]],
  [8, [item(Item.Torch, 1)]],
  [12, [item(Item.WishStar, 5)]],
  [ALL, [item(Item.SummonTicket, 2)]],
] as const;
/** Rows, a diagonal, columns, the other diagonal. */
const prizes = [
  ...[diamonds(5), item(Item.Torch, 1), share(50, Item.SummonerFeather), diamonds(5)],
  diamonds(10),
  ...[
    share(50, Item.SummonerFeather),
    share(50, Item.SummonerFeather),
    diamonds(5),
    share(50, Item.SummonerFeather),
  ],
  item(Item.RedShard, 1),
];

interface Garden {
  lights: readonly number[];
  /** The last try fell on a flower. */
  isSure: boolean;
  /** Flowers since the activity began. */
  total: number;
}

const show = ({ lights }: Pick<Garden, 'lights'>) => ({
  lightGrids: lights,
  edgeGrids: completeLines(lights, BEDS),
});

/** Chests are opened in their order, so the last one tells how far that has come. */
function opened(act: Act, total: number): number {
  let last = 0;
  for (let round = 0; round < total; round += ALL) {
    for (const [at] of chests) if (act.taken(round + at)) last = round + at;
  }
  return last;
}

const told = (act: Act, garden: Pick<Garden, 'lights' | 'total'>) => ({
  ...show(garden),
  totalLights: garden.total,
  gotLights: opened(act, garden.total),
});

/** Ten tries are ten single ones. Those for which no bare bed is left cost nothing. */
function cultivate(act: Act<Garden>, tries: number): Outcome | undefined {
  const before = act.own;
  const garden = { ...before };
  const hits: number[] = [];
  while (hits.length < tries && garden.lights.length < ALL) {
    const bed = drawBed(garden.lights, garden.isSure, BEDS, act.player.world.random());
    garden.isSure = garden.lights.includes(bed);
    if (!garden.isSure) garden.lights = [...garden.lights, bed];
    hits.push(bed);
  }
  if (!hits.length) return undefined;
  garden.total += garden.lights.length - before.lights.length;
  const known = show(before).edgeGrids;
  const lines = show(garden).edgeGrids.filter((line) => !known.includes(line));
  return {
    costs: [seedlings(hits.length)],
    gives: [...times([TREAT], hits.length), ...lines.map((line) => prizes[line - 1])],
    after: () => void Object.assign(act.own, garden),
    tells: { ...told(act, garden), arr2: lines, arr3: hits },
  };
}

activity<unknown, unknown, Garden>({
  code: ActivityType.IWD_LightGrid,
  shows: {
    title: say('春日花圃', 'Garden'),
    icon: 'tulip',
    mood: 'day',
    stage: 40,
    entrance: Entrance.CYCLE,
    place: 5,
    help: [
      [say('春日花圃', 'Garden'), 1],
      [
        say(
          '每株花苗会种在任意一块花圃上。如果那里已经开花，下一株一定会种在空花圃里。',
          'A seedling goes to any bed. If a flower blooms there already, the next one finds a bare bed for certain.',
        ),
      ],
      [
        say(
          '一整行、一整列或一条对角线都开花后，等在那里的小动物会走过去，为你取回另一头的奖励。',
          'When a row, a column or a diagonal is in bloom, the animal that waits there fetches the prize at its other end.',
        ),
      ],
      [
        say(
          `第一条线大约需要${FIRST_LINE}株花苗，全部开花大约需要${MEAN}株，最多${MOST}株。花苗会随挂机收益一起获得。`,
          `The first line takes about ${FIRST_LINE} seedlings, the whole garden about ${MEAN}, and never more than ${MOST}. Seedlings come with the earnings of your adventure.`,
        ),
      ],
    ],
  },
  runs: weekly(4, 12),
  rule: lightGrid as never,
  config: [...[BEDS, 0, 0, chests, prizes.map((prize) => [prize]), 0], ...[[seedlings(1)], [seedlings(10)]]],
  keeps: () => ({ lights: [], isSure: false, total: 0 }),
  tell: (act) => told(act, act.own),
  // Who opens one chest opens all that are ready: they have one counter.
  claims: () => 0,
  operate(act, args) {
    if (args.num('id') === 1) {
      const tries = args.num('times', 1);
      return tries === 1 || tries === 10 ? cultivate(act, tries) : undefined;
    }
    if (args.num('id') !== 2 || show(act.own).edgeGrids.length < linesOf(BEDS)) return undefined;
    return { after: () => void Object.assign(act.own, { lights: [], isSure: false }) };
  },
  grants: () => ({ finds: [Item.Seedling] }),
  enrich(act) {
    Object.assign(act.own, { lights: [1, 2, 3, 4, 6, 9, 12, 13, 16], total: 25 });
    for (const [at] of chests) act.take(at);
  },
});

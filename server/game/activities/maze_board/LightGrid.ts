import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { completeLines, drawBed, lightGrid, linesOf } from '#rules/activities/lightGrid';
import { diamonds, Item, item, share } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { times } from '../../entities';
import type { Act } from '../Act';
import { activity, type Outcome } from '../activity';
import { weekly } from '../runs';

/** Number of beds on each side of the garden. */
const SIDE = 4;
const ALL_BEDS = SIDE ** 2;
/** Mean number of tries until the first line is complete, as simulated. */
const TRIES_TO_FIRST_LINE = 11;
/** Tries until all beds bloom. After each miss the next try is sure to hit, so a flower takes two tries at most. */
const [MEAN_TRIES, MAX_TRIES] = [Math.round(ALL_BEDS + (ALL_BEDS - 1) / 2), 2 * ALL_BEDS - 1];
/** Reward for each try. */
const TRY_REWARD = share(10, Item.Honey);

const seedlings = (num: number) => item(Item.Seedling, num);
/** Numbers of flowers that open a chest, and its contents. */
const chests = [
  [4, [diamonds(10)]],
  [8, [item(Item.Torch, 1)]],
  [12, [item(Item.WishStar, 5)]],
  [ALL_BEDS, [item(Item.SummonTicket, 2)]],
] as const;
/** Prizes of the rows, a diagonal, the columns and the other diagonal. */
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
  /** Numbers of the beds in bloom. */
  lights: readonly number[];
  /** Whether the next try is sure to hit a bare bed, because the last one missed. */
  isSure: boolean;
  /** Number of flowers since the run began, in all gardens. */
  total: number;
}

const bedsAndLines = ({ lights }: Pick<Garden, 'lights'>) => ({
  lightGrids: lights,
  edgeGrids: completeLines(lights, SIDE),
});

/** Number of flowers of the last opened chest. Chests are opened in order. */
function lastOpenedChest(act: Act, total: number): number {
  let last = 0;
  for (let round = 0; round < total; round += ALL_BEDS) {
    for (const [at] of chests) if (act.taken(round + at)) last = round + at;
  }
  return last;
}

const clientDataOf = (act: Act, garden: Pick<Garden, 'lights' | 'total'>) => ({
  ...bedsAndLines(garden),
  totalLights: garden.total,
  gotLights: lastOpenedChest(act, garden.total),
});

/** Plants one or ten seedlings. Those for which no bare bed is left cost nothing. */
function cultivate(act: Act<Garden>, tries: number): Outcome | undefined {
  const before = act.own;
  const garden = { ...before };
  const hits: number[] = [];
  while (hits.length < tries && garden.lights.length < ALL_BEDS) {
    const bed = drawBed(garden.lights, garden.isSure, SIDE, act.player.world.random());
    garden.isSure = garden.lights.includes(bed);
    if (!garden.isSure) garden.lights = [...garden.lights, bed];
    hits.push(bed);
  }
  if (!hits.length) return undefined;
  garden.total += garden.lights.length - before.lights.length;
  const oldLines = bedsAndLines(before).edgeGrids;
  const lines = bedsAndLines(garden).edgeGrids.filter((line) => !oldLines.includes(line));
  return {
    costs: [seedlings(hits.length)],
    gives: [...times([TRY_REWARD], hits.length), ...lines.map((line) => prizes[line - 1])],
    after: () => void Object.assign(act.own, garden),
    tells: { ...clientDataOf(act, garden), arr2: lines, arr3: hits },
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
          'Each seedling lands in a random bed. If a flower already blooms there, the next one is sure to find an empty bed.',
        ),
      ],
      [
        say(
          '一整行、一整列或一条对角线都开花后，等在那里的小动物会走过去，为你取回另一头的奖励。',
          'When a row, a column or a diagonal is in bloom, the animal waiting there fetches you the prize at the other end.',
        ),
      ],
      [
        say(
          `第一条线大约需要${TRIES_TO_FIRST_LINE}株花苗，全部开花大约需要${MEAN_TRIES}株，最多${MAX_TRIES}株。花苗会随挂机收益一起获得。`,
          `The first line takes about ${TRIES_TO_FIRST_LINE} seedlings, the whole garden about ${MEAN_TRIES}, and never more than ${MAX_TRIES}. Your adventure earns you seedlings.`,
        ),
      ],
    ],
  },
  runs: weekly(4, 12),
  rule: lightGrid as never,
  config: [...[SIDE, 0, 0, chests, prizes.map((prize) => [prize]), 0], ...[[seedlings(1)], [seedlings(10)]]],
  // The garden still blooms in the next edition, while its chests count new flowers.
  keeps: (last?: Garden): Garden => ({ lights: [], isSure: false, ...last, total: 0 }),
  tell: (act) => clientDataOf(act, act.own),
  // A claim opens all chests that are ready, since the client has a single counter for them.
  claims: () => 0,
  operate(act, args) {
    if (args.num('id') === 1) {
      const tries = args.num('times', 1);
      return tries === 1 || tries === 10 ? cultivate(act, tries) : undefined;
    }
    if (args.num('id') !== 2 || bedsAndLines(act.own).edgeGrids.length < linesOf(SIDE)) return undefined;
    return { after: () => void Object.assign(act.own, { lights: [], isSure: false }) };
  },
  grants: () => ({ finds: [Item.Seedling] }),
  enrich(act) {
    Object.assign(act.own, { lights: [1, 2, 3, 4, 6, 9, 12, 13, 16], total: 25 });
    for (const [at] of chests) act.take(at);
  },
});

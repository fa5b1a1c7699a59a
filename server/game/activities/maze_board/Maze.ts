import { NewMagpieEventLO } from '#config/table/activities';
import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType, MagpieBuff, MagpieEvent } from '#proxy/proto/ActivityProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import {
  besides,
  factorOf,
  maze,
  reduced,
  type WrittenLayer,
  type WrittenStock,
} from '#rules/activities/maze';
import { pickAny, pickWeighted } from '#rules/draw/pick';
import { Item, item, share } from '#tables/game/codes';
import { say } from '#tables/game/say';
import type { Extra } from '../../commands';
import { countDeed } from '../../deeds';
import { type Amount, times } from '../../entities';
import type { Act } from '../Act';
import { activity, type Outcome } from '../activity';
import { weekly } from '../runs';
import { apples, Cell, CHAPTERS, chances, DISCOUNT, LUCK, layersOf, surprises } from './events';

/** Cells of a ring. */
const ROUND = 7;
/** Layers below the player's own that can still be seen. */
const BEHIND = 4;
/** Hundredths of what a stage gives. */
const [CHEST, LARGE_CHEST] = [10, 30];

interface Way {
  chapter: number;
  layer: number;
  grid: number;
  /** The player's layer, and those that he has left, the last one first. */
  path: readonly WrittenLayer[];
  next: WrittenLayer;
  option: number;
  buffs: Readonly<Record<number, number>>;
  /** How often he has bought each good of the shop that he stands in. */
  bought: Readonly<Record<number, number>>;
  /** How often he has found each surprise. */
  found: Readonly<Record<number, number>>;
}

type Visit = Act<Way>;

const config = [
  ...[0, 0],
  [[1, CHAPTERS, [apples(1)]]],
  0,
  // Their places count from 1: a cell of luck names one.
  [
    [MagpieBuff.DoubleReward, LUCK[Cell.Twice], 0, 0, 0, MagpieBuff.DoubleReward],
    [MagpieBuff.HPRecover, LUCK[Cell.Again], 0, 0, 0, MagpieBuff.HPRecover],
    [MagpieBuff.ShopDiscount, LUCK[Cell.Cheaper], 0, 0, DISCOUNT, MagpieBuff.ShopDiscount],
  ],
];
const luck: Readonly<Record<number, readonly [kind: MagpieBuff, num: number]>> = {
  [Cell.Twice]: [MagpieBuff.DoubleReward, LUCK[Cell.Twice]],
  [Cell.Again]: [MagpieBuff.HPRecover, LUCK[Cell.Again]],
  [Cell.Cheaper]: [MagpieBuff.ShopDiscount, LUCK[Cell.Cheaper]],
};

function drawCell(random: () => number): Cell {
  const [cells] = pickWeighted(chances, ([, share]) => share, random());
  return pickAny(cells, random());
}

/** What the help says of them, in this order. */
const [chest, largeChest, lucky, shop, choice, surprise] = chances.map(([, share]) => `${share}%`);

const drawLayer = (random: () => number): WrittenLayer =>
  Array.from({ length: ROUND }, (_, i) => [i + 1, drawCell(random)] as const);

/** What lies before him: the box of the chapter after its last step. */
const layerAfter = ({ chapter }: Way, layer: number, random: () => number): WrittenLayer => {
  if (layer === layersOf(chapter)) return [];
  return layer === layersOf(chapter) - 1 ? [[1, Cell.End + chapter]] : drawLayer(random);
};

function wayOf({ own, player }: Visit): Way {
  if (!own.next.length && !own.layer) own.next = drawLayer(() => player.world.random());
  return own;
}

/** Of the cell that he stands on. */
const eventOf = ({ path: [cells = []], grid, layer, chapter }: Way) => {
  const [, event = 0] = cells[layer === layersOf(chapter) ? 0 : grid - 1] ?? [];
  return NewMagpieEventLO.get(event);
};

function stockOf(way: Way): WrittenStock[] {
  const offers = (eventOf(way)?.shop ?? []) as readonly (readonly [Amount, Amount, number, number])[];
  return offers.map(([good, price, most, factor], i) => [
    i + 1,
    [good],
    [price],
    way.bought[i] ?? 0,
    most,
    factor,
  ]);
}

const buffsOf = ({ buffs }: Way) =>
  Object.entries(buffs).flatMap(([kind, num]) => (num ? [[Number(kind), num] as const] : []));

function tell(act: Visit) {
  const way = wayOf(act);
  const { chapter, layer, grid, path, next, option } = way;
  const behind = Array.from({ length: BEHIND }, (_, i) => path[i + 1] ?? []);
  // From the box at the end one looks back over all of them, from the lowest up.
  if (layer === layersOf(chapter)) behind.reverse();
  return {
    chapter,
    layer,
    grid,
    curLayer: path[0] ?? [],
    nextLayer: next,
    option,
    ...Object.fromEntries(behind.map((cells, i) => [`preLayer${i + 1}`, cells])),
    buffs: buffsOf(way),
    shop: stockOf(way),
  };
}

/** The cells that he can step on: the one above him and its two neighbours, or the box at the end. */
function placeOf({ next, grid }: Way, key: number): number | undefined {
  const isAt = (cell: WrittenLayer[number] | undefined) => cell !== undefined && cell[0] === key;
  if (next.length === 1) return isAt(next[0]) ? grid : undefined;
  const step = [0, 1, -1].find((side) => isAt(besides(next, grid, side)));
  return step === undefined ? undefined : ((grid - 1 + step + ROUND) % ROUND) + 1;
}

/** What a cell brings, and how it changes what is to come. */
function arrive(act: Visit, way: Way, event: NewMagpieEventLO): readonly Amount[] {
  switch (event.type) {
    case MagpieEvent.Box:
    case MagpieEvent.BigBox: {
      const isLarge = event.type === MagpieEvent.BigBox;
      const gift = [share(isLarge ? LARGE_CHEST : CHEST, Item.Honey)];
      if (isLarge) gift.push(item(Item.WishStar, 2));
      const { [MagpieBuff.DoubleReward]: left = 0 } = way.buffs;
      if (!left) return gift;
      way.buffs = { ...way.buffs, [MagpieBuff.DoubleReward]: left - 1 };
      return times(gift, 2);
    }
    case MagpieEvent.RandEvent: {
      const [kind, num] = luck[event.id];
      if (kind === MagpieBuff.HPRecover) return [apples(num)];
      way.buffs = { ...way.buffs, [kind]: (way.buffs[kind] ?? 0) + num };
      return [];
    }
    case MagpieEvent.RandomBoxWithLimit: {
      const left = surprises.flatMap(([, most], i) => ((way.found[i] ?? 0) < most ? [i] : []));
      const one = pickAny(left, act.player.world.random());
      way.found = { ...way.found, [one]: (way.found[one] ?? 0) + 1 };
      const [gift] = surprises[one];
      return [gift];
    }
    case MagpieEvent.Chapter:
      return event.rewards as readonly Amount[];
    default:
      return [];
  }
}

const isAsked = (way: Way) => eventOf(way)?.type === MagpieEvent.Chose && !way.option;

function walk(act: Visit, key: number): Outcome | undefined {
  const before = wayOf(act);
  const grid = placeOf(before, key);
  const [, code = 0] = before.next.find(([name]) => name === key) ?? [];
  const event = NewMagpieEventLO.get(code);
  if (!grid || !event || isAsked(before)) return undefined;
  const { player } = act;
  const layer = before.layer + 1;
  const way: Way = { ...before, grid, layer, option: 0, bought: {} };
  way.path = [before.next, ...before.path].slice(0, BEHIND + 1);
  way.next = layerAfter(before, layer, () => player.world.random());
  const gives = arrive(act, way, event);
  return {
    costs: [apples(1)],
    gives,
    after() {
      Object.assign(act.own, way);
      countDeed(player, TaskDeed.NewMagpieWalkTimes);
    },
  };
}

function goOn(act: Visit): Outcome | undefined {
  const { chapter, layer } = act.own;
  if (layer !== layersOf(chapter) || chapter === CHAPTERS) return undefined;
  const next = drawLayer(() => act.player.world.random());
  return { after: () => void Object.assign(act.own, { chapter: chapter + 1, layer: 0, path: [], next }) };
}

function buy(act: Visit, name: number): Outcome | undefined {
  const way = wayOf(act);
  // Read as the client reads it: both come to the same price.
  const { shop, buffs } = maze.data(tell(act));
  const offer = shop[name - 1];
  if (!offer) return undefined;
  const { gifts: gives, bought = 0, most = 0 } = offer;
  if (bought >= most) return undefined;
  const [[type, code, price]] = offer.price;
  const left = way.buffs[MagpieBuff.ShopDiscount] ?? 0;
  const factor = factorOf(maze.config(config), buffs, offer);
  return {
    costs: [[type, code, reduced(price, factor)]],
    gives: gives as readonly Amount[],
    after() {
      act.own.bought = { ...way.bought, [name - 1]: bought + 1 };
      if (left) act.own.buffs = { ...way.buffs, [MagpieBuff.ShopDiscount]: left - 1 };
    },
  };
}

function answer(act: Visit, option: number): Outcome | undefined {
  const way = wayOf(act);
  const gives = eventOf(way)?.optionRewards[option - 1];
  if (!isAsked(way) || !gives) return undefined;
  return { gives: gives as readonly Amount[], after: () => void Object.assign(act.own, { option }) };
}

/** By the numbers under which the client asks for them. */
const deeds: Readonly<Record<number, (act: Visit, args: Extra) => Outcome | undefined>> = {
  1: (act, args) => walk(act, args.num('num')),
  2: goOn,
  3: (act, args) => buy(act, args.num('info')),
  6: (act, args) => answer(act, args.num('num')),
};

activity<unknown, unknown, Way>({
  code: ActivityType.NewMagpie,
  shows: {
    title: say('云中寻宝', 'Skyway'),
    icon: 'cloud',
    mood: 'day',
    stage: 40,
    entrance: Entrance.CYCLE,
    place: 4,
    help: [
      [say('云中寻宝', 'Skyway'), 1],
      [
        say(
          '每走一步消耗一个苹果，可以走到正上方或左右相邻的格子。苹果会随挂机收益一起获得。',
          'Each step costs an apple and leads straight up or to a cell on either side. You earn apples on your adventure.',
        ),
      ],
      [
        say(
          `第一章有${layersOf(1)}步，之后每章多${layersOf(2) - layersOf(1)}步，共${CHAPTERS}章。每章的终点都有宝箱，走到就能获得。`,
          `The first of ${CHAPTERS} chapters has ${layersOf(1)} steps, each later one ${layersOf(2) - layersOf(1)} more. The chest at the end of each is yours as soon as you reach it.`,
        ),
      ],
      [
        say(
          `每个格子的概率：宝箱${chest}，大宝箱${largeChest}，幸运事件${lucky}，商店${shop}，选择${choice}，限量礼盒${surprise}。`,
          `What lies on a cell: chest ${chest}, large chest ${largeChest}, luck ${lucky}, shop ${shop}, a choice ${choice}, surprise box ${surprise}.`,
        ),
      ],
    ],
  },
  runs: weekly(2, 12),
  rule: maze as never,
  config,
  keeps: () => ({
    chapter: 1,
    layer: 0,
    grid: 4,
    path: [],
    next: [],
    option: 0,
    buffs: {},
    bought: {},
    found: {},
  }),
  tell,
  operate: (act, args) => deeds[args.num('id')]?.(act, args),
  grants: () => ({ finds: [Item.Apple] }),
  enrich({ own, player }) {
    const random = () => player.world.random();
    const [here, ...behind] = Array.from({ length: 3 }, () => drawLayer(random));
    const path = [here.map(([key, cell]) => [key, key === own.grid ? Cell.Shop : cell] as const), ...behind];
    const buffs = { [MagpieBuff.DoubleReward]: 3, [MagpieBuff.ShopDiscount]: 2 };
    Object.assign(own, { chapter: 2, layer: 3, path, next: drawLayer(random), buffs });
  },
});

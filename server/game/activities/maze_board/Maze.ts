import { NewMagpieEventLO } from '#config/table/activities';
import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType, MagpieBuff, MagpieEvent } from '#proxy/proto/ActivityProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import {
  besides,
  factorOf,
  MISSED_ID,
  maze,
  reduced,
  type WrittenLayer,
  type WrittenStock,
} from '#rules/activities/maze';
import { pickAny, pickWeighted } from '#rules/draw/pick';
import { Item, item, share } from '#tables/game/codes';
import { say } from '#tables/game/say';
import type { Extra } from '../../dev/commands';
import { type Amount, times } from '../../entities';
import { countDeed } from '../../tasks/deeds';
import type { Act } from '../Act';
import { activity, type Outcome } from '../activity';
import { weekly } from '../runs';
import { apples, Cell, CHAPTERS, chances, LUCKY_USES, layersOf, SHOP_DISCOUNT, surprises } from './events';

/** Number of cells in a layer, which is a ring. */
const RING_SIZE = 7;
/** Number of layers behind the player that the client shows. */
const SHOWN_LAYERS_BEHIND = 4;
/** Honey in the chests, in percent of what a stage gives. */
const [CHEST_HONEY, LARGE_CHEST_HONEY] = [10, 30];

interface Journey {
  chapter: number;
  layer: number;
  grid: number;
  /** The player's layer, and those left behind, the latest first. */
  path: readonly WrittenLayer[];
  next: WrittenLayer;
  /** Answer to the question on the current cell, from 1; 0: none. */
  option: number;
  /** Number of uses left of each lucky effect. */
  buffs: Readonly<Record<number, number>>;
  /** Purchases in the shop on the current cell, by offer. */
  bought: Readonly<Record<number, number>>;
  /** How often each surprise was found. */
  found: Readonly<Record<number, number>>;
}

type Visit = Act<Journey>;

const config = [
  ...[0, 0],
  [[1, CHAPTERS, [apples(1)]]],
  0,
  // Lucky cells refer to these rows by their positions, from 1.
  [
    [MagpieBuff.DoubleReward, LUCKY_USES[Cell.DoubleChests], 0, 0, 0, MagpieBuff.DoubleReward],
    [MagpieBuff.HPRecover, LUCKY_USES[Cell.RefundedSteps], 0, 0, 0, MagpieBuff.HPRecover],
    [MagpieBuff.ShopDiscount, LUCKY_USES[Cell.CheaperShops], 0, 0, SHOP_DISCOUNT, MagpieBuff.ShopDiscount],
  ],
];
/** Effect of each lucky cell, and its number of uses. */
const luck: Readonly<Record<number, readonly [kind: MagpieBuff, num: number]>> = {
  [Cell.DoubleChests]: [MagpieBuff.DoubleReward, LUCKY_USES[Cell.DoubleChests]],
  [Cell.RefundedSteps]: [MagpieBuff.HPRecover, LUCKY_USES[Cell.RefundedSteps]],
  [Cell.CheaperShops]: [MagpieBuff.ShopDiscount, LUCKY_USES[Cell.CheaperShops]],
};

function drawCell(random: () => number): Cell {
  const [cells] = pickWeighted(chances, ([, share]) => share, random());
  return pickAny(cells, random());
}

/** Chances for the help text, in the order of `chances`. */
const [chest, largeChest, lucky, shop, choice, surprise] = chances.map(([, share]) => `${share}%`);

const drawLayer = (random: () => number): WrittenLayer =>
  Array.from({ length: RING_SIZE }, (_, i) => [i + 1, drawCell(random)] as const);

/** The layer ahead. The chapter's last one is a single cell with a chest. */
const layerAfter = ({ chapter }: Journey, layer: number, random: () => number): WrittenLayer => {
  if (layer === layersOf(chapter)) return [];
  return layer === layersOf(chapter) - 1 ? [[1, Cell.End + chapter]] : drawLayer(random);
};

/** The saved state. Draws the first layer. */
function journeyOf({ own, player }: Visit): Journey {
  if (!own.next.length && !own.layer) own.next = drawLayer(() => player.world.random());
  return own;
}

/** The event on the player's cell. */
const eventOf = ({ path: [cells = []], grid, layer, chapter }: Journey) => {
  const [, event = 0] = cells[layer === layersOf(chapter) ? 0 : grid - 1] ?? [];
  return NewMagpieEventLO.get(event);
};

function stockOf(journey: Journey): WrittenStock[] {
  const offers = (eventOf(journey)?.shop ?? []) as readonly (readonly [Amount, Amount, number, number])[];
  return offers.map(([good, price, most, factor], i) => [
    i + 1,
    [good],
    [price],
    journey.bought[i] ?? 0,
    most,
    factor,
  ]);
}

const buffsOf = ({ buffs }: Journey) =>
  Object.entries(buffs).flatMap(([kind, num]) => (num ? [[Number(kind), num] as const] : []));

function tell(act: Visit) {
  const journey = journeyOf(act);
  const { chapter, layer, grid, path, next, option } = journey;
  const behind = Array.from({ length: SHOWN_LAYERS_BEHIND }, (_, i) => path[i + 1] ?? []);
  // At the end of a chapter the client expects the layers from the lowest up.
  if (layer === layersOf(chapter)) behind.reverse();
  return {
    chapter,
    layer,
    grid,
    curLayer: path[0] ?? [],
    nextLayer: next,
    option,
    ...Object.fromEntries(behind.map((cells, i) => [`preLayer${i + 1}`, cells])),
    buffs: buffsOf(journey),
    shop: stockOf(journey),
    missed:
      act.isOver && mustAnswer(journey) && !act.taken(MISSED_ID) ? eventOf(journey)?.optionRewards[0] : [],
  };
}

/** Position of a cell if the player can step on it: the one ahead, its two neighbours, or the chest at the end. */
function placeOf({ next, grid }: Journey, key: number): number | undefined {
  const isAt = (cell: WrittenLayer[number] | undefined) => cell !== undefined && cell[0] === key;
  if (next.length === 1) return isAt(next[0]) ? grid : undefined;
  const step = [0, 1, -1].find((side) => isAt(besides(next, grid, side)));
  return step === undefined ? undefined : ((grid - 1 + step + RING_SIZE) % RING_SIZE) + 1;
}

/** Returns the rewards of a cell, and applies its effects to `journey`. */
function arrive(act: Visit, journey: Journey, event: NewMagpieEventLO): readonly Amount[] {
  switch (event.type) {
    case MagpieEvent.Box:
    case MagpieEvent.BigBox: {
      const isLarge = event.type === MagpieEvent.BigBox;
      const gift = [share(isLarge ? LARGE_CHEST_HONEY : CHEST_HONEY, Item.Honey)];
      if (isLarge) gift.push(item(Item.WishStar, 2));
      const { [MagpieBuff.DoubleReward]: left = 0 } = journey.buffs;
      if (!left) return gift;
      journey.buffs = { ...journey.buffs, [MagpieBuff.DoubleReward]: left - 1 };
      return times(gift, 2);
    }
    case MagpieEvent.RandEvent: {
      const [kind, num] = luck[event.id];
      if (kind === MagpieBuff.HPRecover) return [apples(num)];
      journey.buffs = { ...journey.buffs, [kind]: (journey.buffs[kind] ?? 0) + num };
      return [];
    }
    case MagpieEvent.RandomBoxWithLimit: {
      const left = surprises.flatMap(([, most], i) => ((journey.found[i] ?? 0) < most ? [i] : []));
      const index = pickAny(left, act.player.world.random());
      journey.found = { ...journey.found, [index]: (journey.found[index] ?? 0) + 1 };
      const [gift] = surprises[index];
      return [gift];
    }
    case MagpieEvent.Chapter:
      return event.rewards;
    default:
      return [];
  }
}

const mustAnswer = (journey: Journey) => eventOf(journey)?.type === MagpieEvent.Chose && !journey.option;

function walk(act: Visit, key: number): Outcome | undefined {
  const before = journeyOf(act);
  const grid = placeOf(before, key);
  const [, code = 0] = before.next.find(([name]) => name === key) ?? [];
  const event = NewMagpieEventLO.get(code);
  if (!grid || !event || mustAnswer(before)) return undefined;
  const { player } = act;
  const layer = before.layer + 1;
  const journey: Journey = { ...before, grid, layer, option: 0, bought: {} };
  journey.path = [before.next, ...before.path].slice(0, SHOWN_LAYERS_BEHIND + 1);
  journey.next = layerAfter(before, layer, () => player.world.random());
  const gives = arrive(act, journey, event);
  return {
    costs: [apples(1)],
    gives,
    after() {
      Object.assign(act.own, journey);
      countDeed(player, TaskDeed.NewMagpieWalkTimes);
    },
  };
}

function beginNextChapter(act: Visit): Outcome | undefined {
  const { chapter, layer } = act.own;
  if (layer !== layersOf(chapter) || chapter === CHAPTERS) return undefined;
  const next = drawLayer(() => act.player.world.random());
  return { after: () => void Object.assign(act.own, { chapter: chapter + 1, layer: 0, path: [], next }) };
}

function buy(act: Visit, name: number): Outcome | undefined {
  const journey = journeyOf(act);
  // Prices are computed from the data that the client gets, so both agree.
  const { shop, buffs } = maze.data(tell(act));
  const offer = shop[name - 1];
  if (!offer) return undefined;
  const { gifts: gives, bought = 0, most = 0 } = offer;
  if (bought >= most) return undefined;
  const [[type, code, price]] = offer.price;
  const left = journey.buffs[MagpieBuff.ShopDiscount] ?? 0;
  const factor = factorOf(maze.config(config), buffs, offer);
  return {
    costs: [[type, code, reduced(price, factor)]],
    gives,
    after() {
      act.own.bought = { ...journey.bought, [name - 1]: bought + 1 };
      if (left) act.own.buffs = { ...journey.buffs, [MagpieBuff.ShopDiscount]: left - 1 };
    },
  };
}

function answer(act: Visit, option: number): Outcome | undefined {
  const journey = journeyOf(act);
  const gives = eventOf(journey)?.optionRewards[option - 1];
  if (!mustAnswer(journey) || !gives) return undefined;
  return { gives, after: () => void Object.assign(act.own, { option }) };
}

/** Handlers of the client's requests, by request number. */
const handlers: Readonly<Record<number, (act: Visit, args: Extra) => Outcome | undefined>> = {
  1: (act, args) => walk(act, args.num('num')),
  2: beginNextChapter,
  3: (act, args) => buy(act, args.num('info')),
  6: (act, args) => answer(act, args.num('num')),
};

activity<unknown, unknown, Journey>({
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
          `Chances for each cell: chest ${chest}, large chest ${largeChest}, luck ${lucky}, shop ${shop}, a choice ${choice}, surprise box ${surprise}.`,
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
  operate: (act, args) => handlers[args.num('id')]?.(act, args),
  grants: () => ({ finds: [Item.Apple] }),
  enrich({ own, player }) {
    const random = () => player.world.random();
    const [here, ...behind] = Array.from({ length: 3 }, () => drawLayer(random));
    const path = [here.map(([key, cell]) => [key, key === own.grid ? Cell.Shop : cell] as const), ...behind];
    const buffs = { [MagpieBuff.DoubleReward]: 3, [MagpieBuff.ShopDiscount]: 2 };
    Object.assign(own, { chapter: 2, layer: 3, path, next: drawLayer(random), buffs });
  },
});

import type { Triple } from '#config/column/columns';
import { NewMagpieEventLO, NewMagpieLayerLO } from '#config/table/activities';
import { MagpieBuff, MagpieEvent } from '#proxy/proto/ActivityProto';
import { activityRule } from './activityRule';
import { any, columns, gifts, list, maybe, type Read, record, type Written, whole } from './reading';

/** The server's name of each cell, and the event that waits there. */
const layer = list(columns({ key: whole }, { event: whole }));
export type MazeLayer = Read<typeof layer>;
export type WrittenLayer = Written<typeof layer>;

const stock = columns(
  { name: any } /* by which the server knows it */,
  { gifts },
  { price: gifts } /* of one */,
  { bought: maybe },
  { most: maybe } /* how often */,
  { factor: maybe } /* thousandths of the price, where it is reduced by itself */,
);
export type Stock = Read<typeof stock>;
export type WrittenStock = Written<typeof stock>;

const config = columns(
  any,
  any,
  { steps: list(columns({ first: whole }, { last: whole }, { price: gifts })) } /* by the chapters */,
  any,
  {
    buffs: list(
      columns(
        { kind: whole },
        any,
        any,
        any,
        { discount: whole } /* thousandths off a price */,
        { granted: whole } /* by luck */,
      ),
    ),
  },
);
const data = record({
  chapter: whole,
  /** 0: before the first. */
  layer: whole,
  /** The player's place in his layer, from 1. Layers are rings. */
  grid: whole,
  curLayer: layer,
  nextLayer: layer,
  preLayer1: layer,
  preLayer2: layer,
  preLayer3: layer,
  preLayer4: layer,
  /** The answer to the question of his cell; 0: none yet, or no question. */
  option: whole,
  buffs: list(columns({ kind: whole }, { left: whole })),
  shop: list(stock),
});
export type MazeConfig = Read<typeof config>;
export type MazeRecord = Read<typeof data>;

/** A way through chapters of layers. Each step costs something, and on each cell something happens. */
export const maze = activityRule(config, data);

/** What a step costs in a chapter. */
export function stepCost({ steps }: MazeConfig, chapter: number): Triple | undefined {
  const isIn = ({ first, last }: (typeof steps)[number]) =>
    chapter === first || chapter === last || (first < chapter && chapter < last);
  return (chapter === 1 ? steps[0] : steps.find(isIn))?.price[0];
}

/** The item that steps cost. */
export const stepItem = ({ steps }: MazeConfig): Triple | undefined => steps[0]?.price[0];

/** How many coming steps or purchases a buff is good for. */
export const buffLeft = (buffs: MazeRecord['buffs'], kind: MagpieBuff): number =>
  buffs.findLast((buff) => buff.kind === kind)?.left ?? 0;

/** Thousandths of a price that remain of it with a discount; 1000 without one in the list. */
export function discountFactor({ buffs }: MazeConfig): number {
  const buff = buffs.find(({ kind }) => kind === MagpieBuff.ShopDiscount);
  return buff ? 1000 - buff.discount : 1000;
}

/** The same for one offer: the player's discount goes before its own. */
export function factorOf(
  config: MazeConfig,
  buffs: MazeRecord['buffs'],
  offer: Pick<Stock, 'factor'>,
): number {
  const factor = discountFactor(config);
  return buffLeft(buffs, MagpieBuff.ShopDiscount) && factor < 1000 ? factor : offer.factor || 1000;
}

/** Multiplied first and divided once, or half of 6 would cost a hair more than 3. */
export const reduced = (price: number, factor: number): number => (price * factor) / 1000;

/** Of a ring of cells the one so many steps to the right of a place, which counts from 1. */
export function besides<T>(ring: readonly T[], place: number, steps: number): T | undefined {
  const { length } = ring;
  return length ? ring[(((place - 1 + steps) % length) + length) % length] : undefined;
}

// --- how long it is ---

export const lastLayer = (chapter: number): number =>
  Math.max(
    0,
    ...NewMagpieLayerLO.store
      .getValues()
      .filter(({ chapterId }) => chapterId === chapter)
      .map(({ layerId }) => layerId),
  );

/** What awaits the player at the end of each chapter. */
export const chapterEnds = (): NewMagpieEventLO[] =>
  NewMagpieEventLO.store
    .getValues()
    .filter(({ type }) => type === MagpieEvent.Chapter)
    .sort((a, b) => a.chapterId - b.chapterId);

export const lastChapter = (): number => Math.max(0, ...chapterEnds().map(({ chapterId }) => chapterId));

export const isMazeDone = ({ chapter, layer }: Pick<MazeRecord, 'chapter' | 'layer'>): boolean =>
  chapter >= lastChapter() && layer >= lastLayer(lastChapter());

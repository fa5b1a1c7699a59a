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
  { most: maybe } /* maximum number of purchases */,
  { factor: maybe } /* the offer's own discount: thousandths of the price to pay */,
);
export type Stock = Read<typeof stock>;
export type WrittenStock = Written<typeof stock>;

const config = columns(
  any,
  any,
  { steps: list(columns({ first: whole }, { last: whole }, { price: gifts })) } /* price by chapter */,
  any,
  {
    buffs: list(
      columns(
        { kind: whole },
        any,
        any,
        any,
        { discount: whole } /* thousandths off a price */,
        { granted: whole } /* number of uses from a lucky event */,
      ),
    ),
  },
);
const data = record({
  chapter: whole,
  /** 0 before the first one. */
  layer: whole,
  /** The player's cell in the layer, from 1. Layers are rings. */
  grid: whole,
  curLayer: layer,
  nextLayer: layer,
  preLayer1: layer,
  preLayer2: layer,
  preLayer3: layer,
  preLayer4: layer,
  /** The answer to the question of the player's cell; 0: no answer yet, or no question. */
  option: whole,
  buffs: list(columns({ kind: whole }, { left: whole })),
  shop: list(stock),
  /** When the activity ends: the reward of a question that the player hasn't answered. */
  missed: gifts,
});
/** Claim number of the reward for an unanswered question. */
export const MISSED_ID = 1;
type MazeConfig = Read<typeof config>;
export type MazeRecord = Read<typeof data>;

/** A path through chapters of layers. Each step costs something, and on each cell something happens. */
export const maze = activityRule(config, data, (_, { missed }) =>
  missed.length ? [[MISSED_ID, missed]] : [],
);

/** Price of a step in a chapter. */
export function stepCost({ steps }: MazeConfig, chapter: number): Triple | undefined {
  const isIn = ({ first, last }: (typeof steps)[number]) =>
    chapter === first || chapter === last || (first < chapter && chapter < last);
  return (chapter === 1 ? steps[0] : steps.find(isIn))?.price[0];
}

/** The item that steps cost. */
export const stepItem = ({ steps }: MazeConfig): Triple | undefined => steps[0]?.price[0];

/** Number of further steps or purchases for which a buff lasts. */
export const buffLeft = (buffs: MazeRecord['buffs'], kind: MagpieBuff): number =>
  buffs.findLast((buff) => buff.kind === kind)?.left ?? 0;

/** Thousandths of a price to pay with the discount buff; 1000 if the configuration has none. */
export function discountFactor({ buffs }: MazeConfig): number {
  const buff = buffs.find(({ kind }) => kind === MagpieBuff.ShopDiscount);
  return buff ? 1000 - buff.discount : 1000;
}

/** Thousandths of an offer's price to pay. The player's discount replaces the offer's own. */
export function factorOf(
  config: MazeConfig,
  buffs: MazeRecord['buffs'],
  offer: Pick<Stock, 'factor'>,
): number {
  const factor = discountFactor(config);
  return buffLeft(buffs, MagpieBuff.ShopDiscount) && factor < 1000 ? factor : offer.factor || 1000;
}

/** Multiplies before dividing, or half of 6 would come out slightly above 3. */
export const reduced = (price: number, factor: number): number => (price * factor) / 1000;

/** The cell that lies a number of steps to the right of a place in a ring. Places count from 1. */
export function besides<T>(ring: readonly T[], place: number, steps: number): T | undefined {
  const { length } = ring;
  return length ? ring[(((place - 1 + steps) % length) + length) % length] : undefined;
}

// --- length of the maze ---

export const lastLayer = (chapter: number): number =>
  Math.max(
    0,
    ...NewMagpieLayerLO.store
      .getValues()
      .filter(({ chapterId }) => chapterId === chapter)
      .map(({ layerId }) => layerId),
  );

/** The events that end the chapters. */
export const chapterEnds = (): NewMagpieEventLO[] =>
  NewMagpieEventLO.store
    .getValues()
    .filter(({ type }) => type === MagpieEvent.Chapter)
    .sort((a, b) => a.chapterId - b.chapterId);

export const lastChapter = (): number => Math.max(0, ...chapterEnds().map(({ chapterId }) => chapterId));

export const isMazeDone = ({ chapter, layer }: Pick<MazeRecord, 'chapter' | 'layer'>): boolean =>
  chapter >= lastChapter() && layer >= lastLayer(lastChapter());

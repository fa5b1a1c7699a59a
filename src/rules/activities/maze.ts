import type { Triple } from '#config/column/columns';
import { NewMagpieEventLO, NewMagpieLayerLO } from '#config/table/activities';
import { MagpieBuff, MagpieEvent } from '#proxy/proto/ActivityProto';
import { activityRule } from './activityRule';
import { any, gifts, list, maybe, type Read, record, row, whole } from './reading';

/** What the server calls a cell, and what happens on it. */
const layer = list(row(whole, whole));
export type MazeLayer = Read<typeof layer>;

const stock = row(
  any /* its name */,
  gifts,
  gifts /* price of one */,
  maybe /* bought */,
  maybe /* of how many */,
  maybe /* thousandths of the price, where it is reduced by itself */,
);
export type Stock = Read<typeof stock>;

const config = row(
  any,
  any,
  list(row(whole, whole, gifts)) /* from chapter, to chapter, what a step costs there */,
  any,
  list(row(whole, any, any, any, whole, whole)) /* buff, …, thousandths off a price, what luck grants */,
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
  buffs: list(row(whole, whole)),
  shop: list(stock),
});
export type MazeConfig = Read<typeof config>;
export type MazeRecord = Read<typeof data>;

/** A way through chapters of layers. Each step costs something, and on each cell something happens. */
export const maze = activityRule(config, data);

/** What a step costs in a chapter. */
export function stepCost({ 2: costs }: MazeConfig, chapter: number): Triple | undefined {
  const isIn = ([first, last]: (typeof costs)[number]) =>
    chapter === first || chapter === last || (first < chapter && chapter < last);
  return (chapter === 1 ? costs[0] : costs.find(isIn))?.[2][0];
}

/** The item that steps cost. */
export const stepItem = ({ 2: costs }: MazeConfig): Triple | undefined => costs[0]?.[2][0];

/** How many coming steps or purchases a buff is good for. */
export const buffLeft = (buffs: MazeRecord['buffs'], kind: MagpieBuff): number =>
  buffs.findLast(([buff]) => buff === kind)?.[1] ?? 0;

/** Thousandths of a price that remain of it with a discount; 1000 without one in the list. */
export function discountFactor({ 4: buffs }: MazeConfig): number {
  const row = buffs.find(([kind]) => kind === MagpieBuff.ShopDiscount);
  return row ? 1000 - row[4] : 1000;
}

/** The same for one offer: the player's discount goes before its own. */
export function factorOf(config: MazeConfig, buffs: MazeRecord['buffs'], [, , , , , own]: Stock): number {
  const factor = discountFactor(config);
  return buffLeft(buffs, MagpieBuff.ShopDiscount) && factor < 1000 ? factor : own || 1000;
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

import type { Triple } from '#config/column/columns';
import { mainTables } from '#config/mainTables';
import * as t from '#config/tables';
import { EntityType } from '#proxy/proto/CommonProto';
import { ItemType } from '#proxy/proto/PropProto';
import { Item } from '../game/codes';
import { type AnyRow, contentOf, rowsOf } from './readRows';

/** Something that a cell gives or asks for. */
interface Mention {
  readonly place: string;
  readonly row: AnyRow;
  readonly isAsked: boolean;
  readonly thing: Triple;
  readonly key: string;
  /** The box, shard or other item that has to be had first. */
  readonly holder?: string;
}

/** Names of the columns and constants that hold prices, and of those that hold rewards. */
const PRICE_NAME = /cost|expense/i;
const REWARD_NAME = /^effect$|rewards?|gifts?|welfare/i;

/** This column names artifacts by colour and stars instead of codes. `outOfReach` checks it. */
const OFFERINGS = 'MagicalSectionLO.costs';

const keyOf = (type: unknown, code: unknown): string => `${EntityType[Number(type)]} ${code}`;

export function thingsIn(cell: unknown): Triple[] {
  const content = contentOf(cell);
  if (Array.isArray(content)) {
    const isTriple = content.length === 3 && content.every((value) => Number.isSafeInteger(value));
    return isTriple ? [content as unknown as Triple] : content.flatMap(thingsIn);
  }
  if (!content || typeof content !== 'object') return [];
  const { type, code, num } = content as AnyRow;
  return num === undefined
    ? Object.values(content).flatMap(thingsIn)
    : [[Number(type), Number(code), Number(num)]];
}

function mentionsIn(place: string, column: string, row: AnyRow, cell: unknown, holder?: string): Mention[] {
  const isAsked = PRICE_NAME.test(column);
  if ((!isAsked && !REWARD_NAME.test(column)) || `${place}.${column}` === OFFERINGS) return [];
  return thingsIn(cell).map((thing) => {
    const [type, code] = thing;
    return { place: `${place}.${column}`, row, isAsked, thing, key: keyOf(type, code), holder };
  });
}

export function allMentions(): Mention[] {
  const inTables = mainTables.flatMap((table) =>
    rowsOf(table).flatMap((row) => {
      const holder = table === t.ItemLO ? keyOf(EntityType.EEntityTypeItem, row.id) : undefined;
      return Object.keys(table.columns).flatMap((name) =>
        mentionsIn(table.name, name, row, row[name], holder),
      );
    }),
  );
  const inConstants = t.ConstLO.store
    .getKeys()
    .flatMap((key) => mentionsIn(t.ConstLO.name, String(key), {}, t.ConstLO.get(key)?.constValue));
  return [...inTables, ...inConstants];
}

function existingThings(): Set<string> {
  const things = new Set(rowsOf(t.PropertyColorLO).map(({ type, code }) => keyOf(type, code)));
  const add = (type: EntityType, rows: readonly AnyRow[]) => {
    for (const row of rows) things.add(keyOf(type, row.id ?? row.code));
  };
  add(EntityType.EEntityTypeItem, rowsOf(t.ItemLO));
  add(EntityType.EEntityTypeHero, rowsOf(t.HeroLO));
  add(EntityType.EEntityTypeHeroArtifact, rowsOf(t.HeroArtifactLO));
  add(EntityType.EEntityTypeRune, rowsOf(t.RuneLO));
  add(EntityType.EEntityTypeMagical, rowsOf(t.MagicalLO));
  return things;
}

/** Items that only activities give or the recharge sells, which have no tables. */
const fromServer: readonly Item[] = [Item.SpringBag, Item.GoldVoucher];

/** Things that players can get, including the content of boxes that they can get. */
function obtainable(mentions: readonly Mention[]): Set<string> {
  const toys = rowsOf(t.ToyMakerPoolLO).map(({ code }) => keyOf(EntityType.EEntityTypeHeroArtifact, code));
  const things = new Set([...toys, ...fromServer.map((code) => keyOf(EntityType.EEntityTypeItem, code))]);
  for (let before = -1; before < things.size; ) {
    before = things.size;
    for (const { isAsked, key, holder } of mentions) {
      if (!isAsked && (!holder || things.has(holder))) things.add(key);
    }
  }
  return things;
}

/** Codes of things that don't exist, and prices, boxes and runes that players can never get. */
export function missingThings(): string[] {
  const mentions = allMentions();
  const [exist, reachable] = [existingThings(), obtainable(mentions)];
  const faults = mentions.flatMap(({ place, isAsked, key, holder }) => {
    if (!exist.has(key)) return [`${place} names ${key}, which doesn't exist`];
    if (isAsked && !reachable.has(key)) return [`${place} asks for ${key}, which nothing gives`];
    if (holder && !reachable.has(holder)) return [`${place} belongs to ${holder}, which nothing gives`];
    return [];
  });
  const lost = rowsOf(t.RuneLO)
    .map(({ code }) => keyOf(EntityType.EEntityTypeRune, code))
    .filter((key) => !reachable.has(key));
  return [...new Set(faults), ...lost.map((key) => `nothing gives ${key}`)];
}

/** Things that players can get, but for which the game shows no source. */
export function unexplainedThings(): string[] {
  const known = new Set(t.MainWayLO.store.map(({ entityType, code }) => keyOf(entityType, code)));
  // Shares turn into other things at once, so players never have any.
  const held = t.ItemLO.store.getValues().filter(({ type }) => type !== ItemType.EPropTypeQuickOutPut);
  const kinds = [
    ...held.map(({ id }) => keyOf(EntityType.EEntityTypeItem, id)),
    ...t.PropertyColorLO.store.map(({ type, code }) => keyOf(type, code)),
  ];
  const reachable = obtainable(allMentions());
  // The server gives most experience without a table.
  for (const { type, code } of t.PropertyColorLO.store) {
    if (type === EntityType.EEntityTypeExp) reachable.add(keyOf(type, code));
  }
  return kinds
    .filter((key) => reachable.has(key) && !known.has(key))
    .map((key) => `MainWayLO has no way to ${key}`);
}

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

/** Columns and constants that ask for things, and those that give some. */
const ASKS = /cost|expense/i;
const GIVES = /^effect$|rewards?|gifts?|welfare/i;

/** Names artifacts by colour and stars: what they come to, `outOfReach` tells. */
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
  const isAsked = ASKS.test(column);
  if ((!isAsked && !GIVES.test(column)) || `${place}.${column}` === OFFERINGS) return [];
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

function known(): Set<string> {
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

/** What activities give and the recharge sells: neither stands in a table. */
const fromElsewhere: readonly Item[] = [Item.SpringBag, Item.GoldVoucher];

/** What players can come by, boxes that they can open included. */
function obtainable(mentions: readonly Mention[]): Set<string> {
  const toys = rowsOf(t.ToyMakerPoolLO).map(({ code }) => keyOf(EntityType.EEntityTypeHeroArtifact, code));
  const things = new Set([...toys, ...fromElsewhere.map((code) => keyOf(EntityType.EEntityTypeItem, code))]);
  for (let before = -1; before < things.size; ) {
    before = things.size;
    for (const { isAsked, key, holder } of mentions) {
      if (!isAsked && (!holder || things.has(holder))) things.add(key);
    }
  }
  return things;
}

/** Things that nobody knows, things that players need and never get, and boxes that nobody finds. */
export function missingThings(): string[] {
  const mentions = allMentions();
  const [exist, reachable] = [known(), obtainable(mentions)];
  const faults = mentions.flatMap(({ place, isAsked, key, holder }) => {
    if (!exist.has(key)) return [`${place} speaks of ${key}, which doesn't exist`];
    if (isAsked && !reachable.has(key)) return [`${place} asks for ${key}, which nothing gives`];
    if (holder && !reachable.has(holder)) return [`${place} is of ${holder}, which nothing gives`];
    return [];
  });
  const lost = rowsOf(t.RuneLO)
    .map(({ code }) => keyOf(EntityType.EEntityTypeRune, code))
    .filter((key) => !reachable.has(key));
  return [...new Set(faults), ...lost.map((key) => `nothing gives ${key}`)];
}

/** What players can get, but aren't told where. */
export function wayless(): string[] {
  const known = new Set(t.MainWayLO.store.map(({ entityType, code }) => keyOf(entityType, code)));
  // A share is nothing that anybody holds.
  const held = t.ItemLO.store.getValues().filter(({ type }) => type !== ItemType.EPropTypeQuickOutPut);
  const kinds = [
    ...held.map(({ id }) => keyOf(EntityType.EEntityTypeItem, id)),
    ...t.PropertyColorLO.store.map(({ type, code }) => keyOf(type, code)),
  ];
  const reachable = obtainable(allMentions());
  // Whatever is done brings some experience, and mostly no table says so.
  for (const { type, code } of t.PropertyColorLO.store) {
    if (type === EntityType.EEntityTypeExp) reachable.add(keyOf(type, code));
  }
  return kinds.filter((key) => reachable.has(key) && !known.has(key)).map((key) => `${key} has no way to it`);
}

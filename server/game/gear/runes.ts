import { RuneLO } from '#config/table/gear';
import { EntityType } from '#proxy/proto/CommonProto';
import { Rune_GameDef_S2C, UuidCostInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { fitsRuneSlot, isRuneSlotOpen, runeAttributes } from '#rules/growth/runes';
import { readJson } from '#runtime/readJson';
import { demand, ErrorCode } from '../../ErrorCode';
import { adventureOf } from '../adventure/state';
import { changeCount, type EntityKind } from '../entities';
import type { Plain } from '../handlers';
import { heroesOf, heroOf } from '../heroes/state';
import { heroesChanged } from '../heroes/strength';
import type { Player } from '../Player';
import { type Owner, part } from '../part';

type Rune = Plain<Rune_GameDef_S2C>;
/** Rune codes by slot. */
type Worn = Record<number, number>;

const own = part('Rune', () => ({
  /** Numbers of runes that aren't worn, by code. */
  free: {} as Record<number, number>,
  /** Worn runes by hero uuid. */
  worn: {} as Record<string, Worn>,
}));

const wornBy = (owner: Owner, heroUuid: string): Worn => own(owner).worn[heroUuid] ?? {};

/** Attributes that a hero gets from its runes. */
export const runeGifts = (owner: Owner, heroUuid: string) =>
  runeAttributes(Object.values(wornBy(owner, heroUuid)));

/** Uuid of all free runes with this code. */
export const stackOf = (player: Player, code: number) => `${player.id}_r${code}`;
/** Uuid of a worn rune. */
const wornUuid = (heroUuid: string, pos: number, code: number) => `${heroUuid}_r${pos}_${code}`;

function record(uuid: string, code: number, num: number): Rune {
  const row = RuneLO.get(code);
  return { uuid, code, level: row?.level ?? 0, num, attr: Object.fromEntries(readJson(row?.attr)) };
}

/** The record of all free runes with this code. Number 0 tells the client that none is left. */
const free = (player: Player, code: number): Rune =>
  record(stackOf(player, code), code, own(player).free[code] ?? 0);

const worn = (heroUuid: string, pos: number, code: number): Rune => ({
  ...record(wornUuid(heroUuid, pos, code), code, 1),
  heroUuid,
  pos,
});

export function allRunes(player: Player): Rune[] {
  const { free: counts } = own(player);
  return [
    ...Object.keys(counts).map((code) => free(player, Number(code))),
    ...heroesOf(player).heroes.flatMap(({ uuid }) => runesOf(player, uuid)),
  ];
}

/** Numbers of runes by code, worn ones included. */
export function runeCounts(owner: Owner): Map<number, number> {
  const { free, worn } = own(owner);
  const counts = new Map(Object.entries(free).map(([code, num]) => [Number(code), num]));
  for (const code of Object.values(worn).flatMap((slots) => Object.values(slots))) {
    counts.set(code, (counts.get(code) ?? 0) + 1);
  }
  return counts;
}

/** The records of a hero's runes, or of those in `instead` that a numbered team gives it. */
export const runesOf = (owner: Owner, heroUuid: string, instead?: Worn): Rune[] =>
  Object.entries(instead ?? wornBy(owner, heroUuid)).map(([pos, code]) => worn(heroUuid, Number(pos), code));

/** The code of the free runes with this uuid. */
export function freeRuneOf(player: Player, uuid: string): number {
  const code = Object.keys(own(player).free).find((held) => stackOf(player, Number(held)) === uuid);
  demand(code, ErrorCode.NotEnough);
  return Number(code);
}

/** Puts a free rune into a hero's slot. The rune it held becomes free. Returns the changed records. */
export function putOn(player: Player, uuid: string, heroUuid: string, pos: number): Rune[] {
  const code = freeRuneOf(player, uuid);
  heroOf(player, heroUuid);
  const before = wornBy(player, heroUuid)[pos];
  // A rune can be replaced even if its slot would be locked by now.
  demand(fitsRuneSlot(code, pos) && (before || isRuneSlotOpen(pos, adventureOf(player).section)));
  changeCount(own(player).free, code, -1);
  if (before) changeCount(own(player).free, before, 1);
  own(player).worn[heroUuid] = { ...wornBy(player, heroUuid), [pos]: code };
  heroesChanged(player, [heroUuid]);
  const removed = before && before !== code ? removalFrom(player, heroUuid, pos, before) : [];
  return [...removed, free(player, code), worn(heroUuid, pos, code)];
}

/** Takes the rune out of one of a hero's slots, or out of all for slot 0. Returns the changed records. */
export function putDown(player: Player, heroUuid: string, pos: number): Rune[] {
  heroOf(player, heroUuid);
  const slots = Object.entries(wornBy(player, heroUuid));
  const taken = slots.filter(([slot]) => !pos || Number(slot) === pos);
  demand(taken.length);
  for (const [, code] of taken) changeCount(own(player).free, code, 1);
  own(player).worn[heroUuid] = Object.fromEntries(slots.filter((entry) => !taken.includes(entry)));
  heroesChanged(player, [heroUuid]);
  return taken.flatMap(([slot, code]) => removalFrom(player, heroUuid, Number(slot), code));
}

const removalFrom = (player: Player, heroUuid: string, pos: number, code: number): Rune[] => [
  { uuid: wornUuid(heroUuid, pos, code), code, num: 0 },
  free(player, code),
];

/** Number of runes that no hero wears outside of the numbered teams. */
export const freeRunes = (owner: Owner, code: number): number => own(owner).free[code] ?? 0;

/** Without `count`, as the numbered teams decide which free runes can be spent. */
export const runeKind: EntityKind = {
  give(player, code, num, reward) {
    demand(RuneLO.get(code));
    changeCount(own(player).free, code, num);
    const { attr, ...plain } = record(stackOf(player, code), code, num);
    const rune = Object.assign(new Rune_GameDef_S2C(), plain);
    for (const [type, value] of Object.entries(attr ?? {})) rune.attr.add(Number(type), value as number);
    reward.runes.add(rune);
  },
  take(player, code, num, cost) {
    changeCount(own(player).free, code, -num);
    cost.runes.add(Object.assign(new UuidCostInfo_GameDef_S2C(), { uuid: stackOf(player, code), num }));
  },
};

export const RUNE = EntityType.EEntityTypeRune;

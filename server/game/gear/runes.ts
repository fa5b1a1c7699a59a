import { RuneLO } from '#config/table/gear';
import { EntityType } from '#proxy/proto/CommonProto';
import { Rune_GameDef_S2C, UuidCostInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { fitsRuneSlot, isRuneSlotOpen, runeAttributes } from '#rules/growth/runes';
import { readJson } from '#runtime/readJson';
import { demand } from '../../ErrorCode';
import { own as adventureOf } from '../adventure/state';
import type { EntityKind } from '../entities';
import type { Plain } from '../handlers';
import { heroesOf, heroOf } from '../heroes/state';
import { heroesChanged } from '../heroes/strength';
import type { Owner } from '../heroRules';
import type { Player } from '../Player';
import { part } from '../part';

type Rune = Plain<Rune_GameDef_S2C>;
/** Slot to code. */
type Worn = Record<number, number>;

const own = part('Rune', () => ({
  /** How many lie ready, by code. */
  free: {} as Record<number, number>,
  /** By hero. */
  worn: {} as Record<string, Worn>,
}));

const wornBy = (owner: Owner, heroUuid: string): Worn => own(owner).worn[heroUuid] ?? {};

/** What a hero's runes add to his attributes. */
export const runeGifts = (owner: Owner, heroUuid: string) =>
  runeAttributes(Object.values(wornBy(owner, heroUuid)));

/** The name of the runes of a code that lie ready. */
export const stackOf = (player: Player, code: number) => `${player.id}_r${code}`;
const pieceOf = (heroUuid: string, pos: number, code: number) => `${heroUuid}_r${pos}_${code}`;

function record(uuid: string, code: number, num: number): Rune {
  const row = RuneLO.get(code);
  return { uuid, code, level: row?.level ?? 0, num, attr: Object.fromEntries(readJson(row?.attr) ?? []) };
}

/** Those of a code that lie ready; a stack of none tells the client that it is gone. */
const free = (player: Player, code: number): Rune =>
  record(stackOf(player, code), code, own(player).free[code] ?? 0);

const worn = (heroUuid: string, pos: number, code: number): Rune => ({
  ...record(pieceOf(heroUuid, pos, code), code, 1),
  heroUuid,
  pos,
});

function addFree(player: Player, code: number, num: number): void {
  const counts = own(player).free;
  counts[code] = (counts[code] ?? 0) + num;
  if (!counts[code]) delete counts[code];
}

export function allRunes(player: Player): Rune[] {
  const { free: counts } = own(player);
  return [
    ...Object.keys(counts).map((code) => free(player, Number(code))),
    ...heroesOf(player).heroes.flatMap(({ uuid }) => runesOf(player, uuid)),
  ];
}

/** How many of each code there are, worn or not. */
export function runeCounts(owner: Owner): Map<number, number> {
  const { free, worn } = own(owner);
  const counts = new Map(Object.entries(free).map(([code, num]) => [Number(code), num]));
  for (const code of Object.values(worn).flatMap((slots) => Object.values(slots))) {
    counts.set(code, (counts.get(code) ?? 0) + 1);
  }
  return counts;
}

/** What a hero wears, or has instead in a numbered team. */
export const runesOf = (owner: Owner, heroUuid: string, instead?: Worn): Rune[] =>
  Object.entries(instead ?? wornBy(owner, heroUuid)).map(([pos, code]) => worn(heroUuid, Number(pos), code));

/** The code of the free stack of that name. */
export function freeRuneOf(player: Player, uuid: string): number {
  const code = Object.keys(own(player).free).find((held) => stackOf(player, Number(held)) === uuid);
  demand(code);
  return Number(code);
}

/** What the slot held lies ready again. */
export function putOn(player: Player, uuid: string, heroUuid: string, pos: number): Rune[] {
  const code = freeRuneOf(player, uuid);
  heroOf(player, heroUuid);
  const before = wornBy(player, heroUuid)[pos];
  // A place that holds a rune may go on doing so, also where it would be closed now.
  demand(fitsRuneSlot(code, pos) && (before || isRuneSlotOpen(pos, adventureOf(player).section)));
  addFree(player, code, -1);
  if (before) addFree(player, before, 1);
  own(player).worn[heroUuid] = { ...wornBy(player, heroUuid), [pos]: code };
  heroesChanged(player, [heroUuid]);
  const gone = before && before !== code ? goneFrom(player, heroUuid, pos, before) : [];
  return [...gone, free(player, code), worn(heroUuid, pos, code)];
}

/** From one slot, or with slot 0 from all. */
export function putDown(player: Player, heroUuid: string, pos: number): Rune[] {
  heroOf(player, heroUuid);
  const all = Object.entries(wornBy(player, heroUuid));
  const taken = all.filter(([slot]) => !pos || Number(slot) === pos);
  demand(taken.length);
  for (const [, code] of taken) addFree(player, code, 1);
  own(player).worn[heroUuid] = Object.fromEntries(all.filter((entry) => !taken.includes(entry)));
  heroesChanged(player, [heroUuid]);
  return taken.flatMap(([slot, code]) => goneFrom(player, heroUuid, Number(slot), code));
}

const goneFrom = (player: Player, heroUuid: string, pos: number, code: number): Rune[] => [
  { uuid: pieceOf(heroUuid, pos, code), code, num: 0 },
  free(player, code),
];

/** Only those that lie ready can be spent. */
export const runeKind: EntityKind = {
  give(player, code, num, reward) {
    demand(RuneLO.get(code));
    addFree(player, code, num);
    const { attr, ...plain } = record(stackOf(player, code), code, num);
    const rune = Object.assign(new Rune_GameDef_S2C(), plain);
    for (const [type, value] of Object.entries(attr ?? {})) rune.attr.add(Number(type), value as number);
    reward.runes.add(rune);
  },
  count: (player, code) => own(player).free[code] ?? 0,
  take(player, code, num, cost) {
    addFree(player, code, -num);
    cost.runes.add(Object.assign(new UuidCostInfo_GameDef_S2C(), { uuid: stackOf(player, code), num }));
  },
};

export const RUNE = EntityType.EEntityTypeRune;

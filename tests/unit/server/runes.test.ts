import '#server/modules/Hero';
import '#server/modules/PlayerInfo';
import '#server/modules/Rune';
import { beforeAll, beforeEach, expect, it } from 'vitest';
import { HeroLO } from '#config/table/heroes';
import { EntityType } from '#proxy/proto/CommonProto';
import { adventureOf } from '#server/game/adventure/state';
import { entityKinds, give } from '#server/game/entities';
import { allRunes, putDown, putOn, stackOf } from '#server/game/gear/runes';
import { heroesOf } from '#server/game/heroes/state';
import { updateStrength } from '#server/game/heroes/strength';
import type { Player } from '#server/game/Player';
import decompose from '#server/modules/Decompose';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';

const [MONEY, GOLD, RUNE] = [EntityType.EEntityTypeMoney, 2, EntityType.EEntityTypeRune];
const [RED, GREEN, BLUE, BLUE_2] = [101, 201, 301, 302].map((number) => 100_000_000 + number);

beforeAll(() => readGame(main, preload));

let player: Player;
const gold = () => entityKinds[MONEY]?.count?.(player, GOLD) ?? 0;
const runes = () => allRunes(player).map(({ code, num, pos = 0 }) => [pos, code, num]);
const on = (code: number, pos: number, hero = 'a') => putOn(player, stackOf(player, code), hero, pos);

beforeEach(() => {
  player = {
    id: 7,
    role: { parts: {}, level: 1 },
    world: { now: 0, log() {} },
    push() {},
  } as unknown as Player;
  const [{ code }] = HeroLO.store.getValues();
  heroesOf(player).heroes.push({ uuid: 'a', code, level: 100, section: 0, pos: 1 });
  adventureOf(player).section = 51;
  give(player, [
    [RUNE, RED, 1],
    [RUNE, BLUE, 2],
    [RUNE, BLUE_2, 1],
  ]);
  updateStrength(player);
});

it('a hero gains by his runes, and each of them is in one place at a time', () => {
  const before = player.role.fightCap;
  on(BLUE, 1);
  const stronger = player.role.fightCap;
  expect(stronger).toBeGreaterThan(before);
  const told = on(BLUE_2, 1);
  expect(player.role.fightCap).toBeGreaterThan(stronger);
  // The replaced one is gone from its place, and lies ready again.
  expect(told.map(({ code, num, pos = 0 }) => [pos, code, num])).toEqual([
    [0, BLUE, 0],
    [0, BLUE, 2],
    [0, BLUE_2, 0],
    [1, BLUE_2, 1],
  ]);
  on(RED, 10);
  expect(runes()).toEqual([
    [0, BLUE, 2],
    [1, BLUE_2, 1],
    [10, RED, 1],
  ]);
  putDown(player, 'a', 0);
  expect(runes().map(([pos]) => pos)).toEqual([0, 0, 0]);
  expect(player.role.fightCap).toBe(before);
});

it.each([
  ['another colour', () => on(RED, 1)],
  ['a closed place', () => on(BLUE, 2)],
  ['no such place', () => on(BLUE, 28)],
  ['a rune that nobody has', () => on(GREEN, 19)],
  ["somebody else's hero", () => on(BLUE, 1, 'b')],
  ['nothing to take off', () => putDown(player, 'a', 1)],
])('refuses %s', (_, act) => {
  const before = runes();
  expect(act).toThrow();
  expect(runes()).toEqual(before);
});

it('runes become gold once, and only those that lie ready', () => {
  on(BLUE, 1);
  const ask = (portions: [code: number, num: number][]) =>
    decompose.inGame.Decompose?.(player, {
      type: RUNE,
      runeUuids: portions.map(([code, num]) => ({ uuid: stackOf(player, code), num })),
    });
  const before = gold();
  // The same stack named twice counts twice.
  for (const wrong of [
    [[BLUE, 2]],
    [
      [BLUE, 1],
      [BLUE, 1],
    ],
    [[BLUE, 0]],
    [[GREEN, 1]],
    [],
  ]) {
    expect(() => ask(wrong as [number, number][])).toThrow();
  }
  expect(gold()).toBe(before);
  ask([
    [BLUE, 1],
    [BLUE_2, 1],
  ]);
  expect(gold() - before).toBe(15_000);
  expect(runes()).toEqual([
    [0, RED, 1],
    [1, BLUE, 1],
  ]);
});

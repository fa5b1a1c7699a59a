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
const wear = (code: number, pos: number, hero = 'a') => putOn(player, stackOf(player, code), hero, pos);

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

it('runes make a hero stronger, and each is in one place at a time', () => {
  const before = player.role.fightCap;
  wear(BLUE, 1);
  const stronger = player.role.fightCap;
  expect(stronger).toBeGreaterThan(before);
  const changes = wear(BLUE_2, 1);
  expect(player.role.fightCap).toBeGreaterThan(stronger);
  // The replaced rune has left its place, and is back in its stack.
  expect(changes.map(({ code, num, pos = 0 }) => [pos, code, num])).toEqual([
    [0, BLUE, 0],
    [0, BLUE, 2],
    [0, BLUE_2, 0],
    [1, BLUE_2, 1],
  ]);
  wear(RED, 10);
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
  ['another colour', () => wear(RED, 1)],
  ['a locked place', () => wear(BLUE, 2)],
  ['an unknown place', () => wear(BLUE, 28)],
  ['a rune that the player doesn’t own', () => wear(GREEN, 19)],
  ['an unknown hero', () => wear(BLUE, 1, 'b')],
  ['an empty place to clear', () => putDown(player, 'a', 1)],
])('refuses %s', (_, act) => {
  const before = runes();
  expect(act).toThrow();
  expect(runes()).toEqual(before);
});

it('only runes that no hero wears can be exchanged for gold, and each once', () => {
  wear(BLUE, 1);
  const ask = (portions: [code: number, num: number][]) =>
    decompose.inGame.Decompose?.(player, {
      type: RUNE,
      runeUuids: portions.map(([code, num]) => ({ uuid: stackOf(player, code), num })),
    });
  const before = gold();
  // A stack that is named twice counts twice.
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

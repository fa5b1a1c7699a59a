import '#server/modules/Bag';
import '#server/modules/Hero';
import '#server/modules/PlayerInfo';
import { beforeAll, expect, it } from 'vitest';
import { HeroLO } from '#config/table/heroes';
import { ColorType, EntityType } from '#proxy/proto/CommonProto';
import type { MakeGashaponR_Gashapon_S2C } from '#proxy/proto/GashaponProto';
import { promises } from '#rules/draw/drawHero';
import { readJson } from '#runtime/readJson';
import { entityKinds, give } from '#server/game/entities';
import { type OwnHero, skillsOf } from '#server/game/heroes/hero';
import { heroesOf } from '#server/game/heroes/state';
import type { Player } from '#server/game/Player';
import gashapon from '#server/modules/Gashapon';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { seededRandom } from './seededRandom';

const TICKET = 30000016;
const [ONCE, TEN] = [1, 2];
const DAY = 86400;

beforeAll(() => {
  readGame(main, preload);
});

function newcomer(tickets: number) {
  const world = { now: 20 * DAY, random: seededRandom(7), log() {} };
  const role = { id: 1, level: 1, createDt: 0, parts: {} };
  const player = { id: 1, role, world, push() {} } as unknown as Player;
  give(player, [[EntityType.EEntityTypeItem, TICKET, tickets]]);
  const call = (entryCode: number) =>
    gashapon.inGame.MakeGashapon?.(player, { entryCode }) as MakeGashaponR_Gashapon_S2C;
  const left = () => entityKinds[EntityType.EEntityTypeItem]?.count?.(player, TICKET);
  return { player, world, call, left };
}

/** Quality by the code of each hero, and by the code of its shards. */
function colors(): Map<number, ColorType> {
  const heroes = HeroLO.store.getValues().filter(({ initStar, isShow }) => initStar === 1 && isShow);
  return new Map(
    heroes.flatMap(({ code, color, chipRewards }) => {
      const [[, shards]] = readJson<number[][]>(chipRewards);
      return [[code, color] as const, [shards, color] as const];
    }),
  );
}

it('returns the heroes of ten calls in their final state, as one may replace another in the team', () => {
  const { player, call } = newcomer(100);
  for (let i = 0; i < 10; i++) {
    for (const { uuid, level, pos, skillList } of call(TEN).clientReward?.heros ?? []) {
      const hero = heroesOf(player).heroes.find((each) => each.uuid === uuid) as OwnHero;
      expect(hero).toMatchObject({ level, pos });
      expect(Array.from(skillList, ({ code }) => code)).toEqual(skillsOf(player, hero));
    }
  }
});

it('brings each quality as often as the tables say, and red for certain with the tenth call', () => {
  const CALLS = 100_000;
  const { call } = newcomer(CALLS);
  const colorOf = colors();
  const { chances, sureRed, goodStart } = promises();
  const counts = new Map<ColorType, number>();
  let [totalCalls, sinceRed, chanceCalls] = [0, 0, 0];
  while (totalCalls < CALLS) {
    for (const { code } of call(TEN).rewardShow) {
      const color = colorOf.get(code) ?? ColorType.EColorTypeWhite;
      // Guaranteed heroes don't follow the chances.
      if (sinceRed + 1 >= sureRed) expect(color).toBe(ColorType.EColorTypeRed);
      else if (totalCalls >= goodStart) {
        counts.set(color, (counts.get(color) ?? 0) + 1);
        chanceCalls++;
      }
      sinceRed = color >= ColorType.EColorTypeRed ? 0 : sinceRed + 1;
      totalCalls++;
    }
  }
  expect([...counts.values()].reduce((sum, count) => sum + count)).toBe(chanceCalls);
  for (const [color, percent] of chances) {
    const chance = percent / 100;
    const noise = Math.sqrt((chance * (1 - chance)) / chanceCalls);
    expect(Math.abs((counts.get(color) ?? 0) / chanceCalls - chance), ColorType[color]).toBeLessThan(
      4 * noise,
    );
  }
});

it('gives one free call a day, and takes a ticket for each other call', () => {
  const { world, call, left } = newcomer(11);
  expect(call(ONCE).info).toMatchObject({ freeTimes: 0, hTimes: 1 });
  expect(left()).toBe(11);
  expect(call(ONCE).info?.nextFreeDt).toBeGreaterThan(world.now);
  expect(left()).toBe(10);
  call(TEN);
  expect(left()).toBe(0);
  for (const entry of [ONCE, TEN, 77]) expect(() => call(entry)).toThrow();
  world.now += DAY;
  expect(() => call(TEN)).toThrow();
  expect(call(ONCE).info).toMatchObject({ freeTimes: 0, hTimes: 13 });
  expect(() => call(ONCE)).toThrow();
});

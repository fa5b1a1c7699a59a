import { beforeEach, expect, test } from 'vitest';
import { ConstLO } from '#config/table/ConstLO';
import { HeroLO } from '#config/table/heroes';
import { ColorType, EntityType } from '#proxy/proto/CommonProto';
import { type Calls, callsUntilRed, drawHero, noCalls } from '#rules/draw/drawHero';
import { fillTable } from '../../config/fillTable';
import { seededRandom } from '../../server/seededRandom';

const {
  EColorTypeWhite: White,
  EColorTypePurple: Purple,
  EColorTypeRed: Red,
  EColorTypeLegend: Legend,
} = ColorType;
/** A guest hero, who comes with every 20th call only. */
const GUEST = Purple * 10 + 3;
const SHARDS = [EntityType.EEntityTypeItem, 77, 30] as const;

beforeEach(() => {
  const promises = {
    chances: [
      [Legend, 1],
      [Red, 2],
      [Purple, 20],
      [White, 77],
    ],
    sureRed: 10,
    goodStart: 2,
    newStart: 3,
    guestEvery: 20,
    guests: [GUEST],
  };
  fillTable(ConstLO, [{ key: 'GashaponPromises', constValue: JSON.stringify(promises) }]);
  fillTable(
    HeroLO,
    [White, Purple, Red, Legend].flatMap((color) =>
      [1, 2, 3].map((number) => ({
        code: color * 10 + number,
        subType: color * 10 + number,
        color,
        initStar: 1,
        isShow: 1,
        chipRewards: [SHARDS],
      })),
    ),
  );
});

test('a guest hero comes with every 20th call, or one call later where a red hero is due', () => {
  const comesAt = (calls: Calls) => {
    const random = seededRandom(3);
    for (let now = calls; ; ) {
      const drawn = drawHero(now, () => false, random);
      now = drawn.calls;
      if (drawn.hero.subType === GUEST) return now.all - calls.all;
    }
  };
  const after = (towardsGuest: number, sinceRed: number) => ({ all: 700, sinceRed, towardsGuest });
  expect(comesAt(after(19, 0))).toBe(1);
  expect(comesAt(after(19, 9))).toBe(2);
  expect([20, 21]).toContain(comesAt(after(0, 0)));
});

test('every promise is kept for each random seed', () => {
  for (let seed = 1; seed <= 50; seed++) {
    const random = seededRandom(seed);
    // The player knows all purple heroes but one.
    const known = new Set([Purple * 10 + 1, Purple * 10 + 2]);
    let calls = noCalls;
    let callsWithoutRed = 0;
    for (let call = 1; call <= 60; call++) {
      const promised = callsUntilRed(calls);
      const { hero, reward, calls: after } = drawHero(calls, (kind) => known.has(kind), random);
      if (call <= 2) expect(hero.color).toBeGreaterThanOrEqual(Purple);
      if (call <= 3) expect(known).not.toContain(hero.subType);
      expect(reward).toEqual(known.has(hero.subType) ? SHARDS : [EntityType.EEntityTypeHero, hero.code, 1]);
      if (promised === 1) expect(hero.color).toBe(Red);
      callsWithoutRed = hero.color >= Red ? 0 : callsWithoutRed + 1;
      expect(callsWithoutRed).toBeLessThan(10);
      expect(callsUntilRed(after)).toBe(10 - callsWithoutRed);
      known.add(hero.subType);
      calls = after;
    }
  }
});

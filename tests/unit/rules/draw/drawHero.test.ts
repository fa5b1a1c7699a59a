import { beforeEach, expect, test } from 'vitest';
import { ConstLO } from '#config/table/ConstLO';
import { HeroLO } from '#config/table/heroes';
import { ColorType, EntityType } from '#proxy/proto/CommonProto';
import { callsUntilRed, drawHero, noCalls } from '#rules/draw/drawHero';
import { fillTable } from '../../config/fillTable';
import { dice } from '../../server/dice';

const {
  EColorTypeWhite: White,
  EColorTypePurple: Purple,
  EColorTypeRed: Red,
  EColorTypeLegend: Legend,
} = ColorType;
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
    guests: [Purple * 10 + 3],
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

test('every promise is kept, whatever the luck', () => {
  for (let seed = 1; seed <= 50; seed++) {
    const random = dice(seed);
    // He has met all the purple ones but one.
    const known = new Set([Purple * 10 + 1, Purple * 10 + 2]);
    let calls = noCalls;
    let without = 0;
    for (let call = 1; call <= 60; call++) {
      const promised = callsUntilRed(calls);
      const { hero, reward, calls: after } = drawHero(calls, (kind) => known.has(kind), random);
      if (call <= 2) expect(hero.color).toBeGreaterThanOrEqual(Purple);
      if (call <= 3) expect(known).not.toContain(hero.subType);
      expect(reward).toEqual(known.has(hero.subType) ? SHARDS : [EntityType.EEntityTypeHero, hero.code, 1]);
      if (promised === 1) expect(hero.color).toBe(Red);
      without = hero.color >= Red ? 0 : without + 1;
      expect(without).toBeLessThan(10);
      expect(callsUntilRed(after)).toBe(10 - without);
      known.add(hero.subType);
      calls = after;
    }
  }
});

import { beforeEach, describe, expect, test } from 'vitest';
import { EquipSuitLO, EquipUpgradeCostsLO, EquipUpsectionCostsLO } from '#config/table/gear';
import { HeroAwakeLO, HeroLO, HeroSectionLO } from '#config/table/heroes';
import { Attr } from '#proxy/proto/BattleProto';
import { gearAttributes, strengthenAll } from '#rules/growth/equipment';
import { fightCap, heroAttributes, inBattle } from '#rules/growth/heroAttributes';
import { fillTable } from '../../config/fillTable';

const { Atk, Life, Defence, Speed, Crit } = Attr;
const [SHARE, BONUS, TEAM] = [500, 600, 1000];

beforeEach(() => {
  const baseAttr = [
    [Atk, 10000],
    [Life, 70000],
    [Speed, 10000],
  ] as const;
  fillTable(HeroLO, [{ code: 1, subType: 5, baseAttr, upAttr: [[Atk, 1000]] }]);
  fillTable(HeroAwakeLO, [{ subType: 5, awakeLevel: 1, attr: [[BONUS + Life, 1000]] }]);
  fillTable(
    HeroSectionLO,
    [1, 2].map((id) => ({ id, level: 10 * id, attr: [[BONUS + Atk, 1000]] })),
  );
});

describe('the attributes of a hero', () => {
  test.each([
    ['grow with its level', { level: 11 }, [], { [Atk]: 20000, [Life]: 70000 }],
    ['are multiplied by each section', { section: 2 }, [], { [Atk]: 12100, [Speed]: 10000 }],
    ['rise with its awakening', { awakening: 1 }, [], { [Life]: 77000 }],
    [
      'add gear before all percentages',
      { section: 1 },
      [
        [Atk, 10000],
        [SHARE + Atk, 5000],
        [TEAM + SHARE + Atk, 5000],
      ],
      { [Atk]: 44000 },
    ],
    [
      'add rates up',
      {},
      [
        [SHARE + Crit, 200],
        [TEAM + SHARE + Crit, 300],
      ],
      { [Crit]: 500 },
    ],
  ] as const)('%s', (_case, hero, others, expected) => {
    expect(heroAttributes({ code: 1, level: 1, section: 0, ...hero }, others)).toMatchObject(expected);
  });

  test('come into battle as whole numbers, and rates as they are', () => {
    expect(inBattle({ [Atk]: 12150, [Crit]: 500 })).toEqual({ [Atk]: 122, [Crit]: 500 });
  });

  test('add up to the power that the handbook explains', () => {
    const attributes = { [Atk]: 100000, [Life]: 1000000, [Defence]: 50000, [Speed]: 99999 };
    expect(fightCap(attributes)).toBe(3480);
    expect(fightCap({ ...attributes, [Crit]: 1000 })).toBeGreaterThan(3480);
  });
});

describe('the equipment of a hero', () => {
  const [ITEM, IRON] = [3, 9];
  const [SWORD, HELMET] = [1, 2];
  const piece = (code: number, level: number, section = 1) => ({ code, level, section });

  beforeEach(() => {
    const levels = Array.from({ length: 40 }, (_, i) => i + 1);
    const kinds = [SWORD, HELMET];
    fillTable(
      EquipUpgradeCostsLO,
      kinds.flatMap((code) =>
        levels.map((level) => ({ code, level, attr: [[code, 100 * level]], costs: [[ITEM, IRON, 1]] })),
      ),
    );
    fillTable(
      EquipUpsectionCostsLO,
      kinds.flatMap((code) =>
        [1, 2].map((section) => ({ code, section, maxLevel: 20 * section, costs: [[ITEM, IRON, 1]] })),
      ),
    );
    const suitOf = (value: number) => [{ needNum: 2, attrs: [[SHARE + Atk, value]] as const }];
    fillTable(
      EquipSuitLO,
      [1, 2].map((sectionLevel) => ({ sectionLevel, suits: suitOf(100 * sectionLevel) })),
    );
  });

  test.each([
    ['the lowest first, while the iron lasts', [3, 8], 50, 7, [9, 9]],
    ['no piece above the summoner', [3, 8], 10, 99, [10, 10]],
    ['into the next section, but not beyond the last', [19, 18], 50, 99, [40, 40]],
    ['nothing without iron', [3, 8], 50, 0, [3, 8]],
  ])('is strengthened together: %s', (_case, before, summoner, iron, after) => {
    const pieces = before.map((level, i) => piece(i + 1, level));
    const { growth, costs } = strengthenAll(pieces, summoner, () => iron);
    const levels = growth.map(({ level }) => level);
    const taken = after[0] + after[1] - before[0] - before[1];
    expect({ levels, costs }).toEqual({ levels: after, costs: taken ? [[ITEM, IRON, taken]] : [] });
  });

  test('counts as a suit of the lowest section of its pieces', () => {
    const suits = (...pieces: ReturnType<typeof piece>[]) =>
      gearAttributes(pieces).filter(([type]) => type > SHARE);
    expect(suits(piece(SWORD, 21, 2))).toEqual([]);
    expect(suits(piece(SWORD, 21, 2), piece(HELMET, 5, 1))).toEqual([[SHARE + Atk, 100]]);
    expect(suits(piece(SWORD, 21, 2), piece(HELMET, 21, 2))).toEqual([[SHARE + Atk, 200]]);
  });
});

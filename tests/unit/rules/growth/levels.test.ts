import { beforeEach, describe, expect, test } from 'vitest';
import { ConstLO } from '#config/table/ConstLO';
import { HeroAwakeLO, HeroLO, HeroSectionLO, HeroUpgradeCostsLO } from '#config/table/heroes';
import { SummonerUpSectionLO } from '#config/table/player';
import { canRiseSection, heroLevelCap, heroLevelOffer, spentOnHero } from '#rules/growth/heroLevels';
import { dueAwakening } from '#rules/growth/heroStars';
import { summonerReach } from '#rules/growth/summonerLevels';
import { fillTable } from '../../config/fillTable';

const [ITEM, HONEY, HORN] = [3, 7, 8];
const TOP_LEVEL = 60;

beforeEach(() => {
  fillTable(ConstLO, [
    { key: 'HeroUpgradeSimpleCosts', constValue: `[${ITEM},${HONEY}]` },
    { key: 'HeroAwakenStars', constValue: '[26,27]' },
  ]);
  fillTable(
    HeroUpgradeCostsLO,
    Array.from({ length: TOP_LEVEL }, (_, i) => ({ level: i + 1, costs: 10 })),
  );
  fillTable(
    HeroSectionLO,
    [20, 40].map((level, i) => ({ id: i + 1, level, costs: [[ITEM, HORN, i + 1]] })),
  );
  fillTable(
    SummonerUpSectionLO,
    [30, 60].map((maxLevel, section) => ({ section, maxLevel })),
  );
});

describe('the summoner', () => {
  test.each([
    ['there are no heroes', 0, [], 10, 10],
    ['a beginner has three heroes', 0, [10, 9, 12], 10, 10],
    ['the weakest of three heroes has reached level ten', 0, [10, 10, 12], 20, 20],
    ['the fifth best hero counts, not the sixth', 0, [50, 14, 30, 1, 13, 12], 20, 20],
    ['the section ends before the next ten levels', 0, [29, 29, 29, 29, 29], 30, 20],
    // Heroes cannot pass level 20 before the summoner has advanced, so level 30 is never required.
    ['the heroes are at the highest level of the section', 0, [20, 20, 20, 20, 20], 30, 20],
    ['the second section has begun', 1, [31, 31, 31, 31, 31], 40, 40],
  ])('has the right maximum level when %s', (_case, section, levels, maxLevel, limit) => {
    expect(summonerReach(section, levels)).toMatchObject({ maxLevel, limit });
  });

  test.each([
    ['new heroes are far below the summoner', 1, 45, [20, 20, 20, 3, 1], 40],
    ['the maximum is reached', 1, 40, [20, 20, 20, 31, 33], 40],
    ['the weakest heroes are below level twenty', 0, 20, [14, 12, 30, 50, 13], 20],
  ])('names the hero level that raises the maximum when %s', (_case, section, level, levels, limit) => {
    expect(summonerReach(section, levels, level).limit).toBe(limit);
    // Heroes at that level let the summoner rise.
    const raised = levels.map((each) => Math.max(each, limit));
    expect(summonerReach(section, raised, level).maxLevel).toBeGreaterThan(level);
  });

  test('and the heroes never wait for each other', () => {
    const summoner = { level: 1, section: 0 };
    const heroes = Array.from({ length: 5 }, () => ({ level: 1, section: 0 }));
    for (let steps = 0; steps < 2 * TOP_LEVEL; steps++) {
      const { maxLevel } = summonerReach(
        summoner.section,
        heroes.map(({ level }) => level),
      );
      if (summoner.level < maxLevel) summoner.level++;
      else if (summoner.level === 30 && !summoner.section) summoner.section++;
      for (const hero of heroes) {
        if (canRiseSection(hero, summoner.section)) hero.section++;
        else if (hero.level < heroLevelCap(hero.section, summoner.level)) hero.level++;
      }
    }
    expect(summoner.level).toBe(TOP_LEVEL);
    // The heroes' second advance needs a section that this summoner doesn't have.
    expect(heroes.map(({ level }) => level)).toEqual([40, 40, 40, 40, 40]);
  });
});

describe('a hero', () => {
  test.each([
    ['five of the seven levels below the cap', 40, 47, 1000, 5, 50],
    ['one where five would pass the cap', 40, 44, 1000, 1, 10],
    ['five with honey for six', 10, 60, 69, 5, 50],
    ['fifty at once', 5, 60, 500, 50, 500],
    ['one that the player cannot pay', 10, 60, 9, 1, 10],
    ['one at the cap', 20, 20, 1000, 1, 10],
  ])('is offered %s', (_offer, from, cap, honey, upLevel, num) => {
    expect(heroLevelOffer(from, cap, () => honey)).toEqual({ upLevel, cost: [[ITEM, HONEY, num]] });
  });

  test('returns everything that was spent on it, once', () => {
    expect(spentOnHero({ level: 1, section: 0 })).toEqual([]);
    expect(spentOnHero({ level: 41, section: 2 })).toEqual([
      [ITEM, HONEY, 400],
      [ITEM, HORN, 3],
    ]);
  });

  test('awakens in order, and only if its kind can', () => {
    fillTable(HeroLO, [
      { code: 1, subType: 5 },
      { code: 2, subType: 6 },
    ]);
    fillTable(HeroAwakeLO, [
      { subType: 5, awakeLevel: 1 },
      { subType: 5, awakeLevel: 2 },
    ]);
    const due = (code: number, stars: number, awakening: number) =>
      dueAwakening({ code, stars, awakening })?.awakeLevel;
    expect([
      due(1, 25, 0),
      due(1, 26, 0),
      due(1, 26, 1),
      due(1, 30, 1),
      due(1, 30, 2),
      due(2, 30, 0),
    ]).toEqual([undefined, 1, undefined, 2, undefined, undefined]);
  });
});

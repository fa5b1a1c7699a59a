import { beforeAll, describe, expect, it } from 'vitest';
import { ConfigParser } from '#config/ConfigParser';
import type { Triple } from '#config/column/columns';
import { mainTables } from '#config/mainTables';
import { PreloadConfigParser } from '#config/PreloadConfigParser';
import * as t from '#config/tables';
import { BinaryReader } from '#framework/runtime/codec/BinaryReader';
import { QuickLZ } from '#framework/runtime/codec/QuickLZ';
import { readJson } from '#framework/runtime/readJson';
import { EEntityType_Common_Enum as Entity, UnlockType_Common_Enum as Need } from '#proxy/proto/CommonProto';
import { mainFile, preloadFile } from '#tables/format/files';
import { english, main, preload } from '#tables/index';

/** The game is read back from its files, as players get it. */
beforeAll(() => {
  const header = { version: 1, branch: 'main' };
  const readerOf = (file: Uint8Array) => {
    const reader = new BinaryReader();
    reader.init(QuickLZ.decompress(file));
    return reader;
  };
  expect(new ConfigParser().writeBinaryDataWhenRead(readerOf(mainFile(header, main)))).toBe(true);
  expect(new PreloadConfigParser().writeBinaryDataImmediately(readerOf(preloadFile(header, preload)))).toBe(
    true,
  );
});

interface Keyed<R> {
  getValues(): R[];
}
/** The rows of any table, in the order of the file. */
function rowsOf<R>(table: { store: Keyed<R> }): R[];
function rowsOf<R>(table: { store: Iterable<R> }): R[];
function rowsOf<R>({ store }: { store: Keyed<R> | Iterable<R> }): R[] {
  return 'getValues' in store ? store.getValues() : [...store];
}
const everyRow = () =>
  mainTables.flatMap((table) =>
    rowsOf(table as unknown as { store: Iterable<object> }).map((row) => ({ table, row })),
  );
const missing = (codes: Iterable<number>, table: { get(code: number): unknown }) =>
  [...new Set(codes)].filter((code) => code && !table.get(code));

const isTriple = (value: unknown): value is Triple =>
  Array.isArray(value) && value.length === 3 && value.every(Number.isSafeInteger) && value[1] > 0;

const isRecord = (value: unknown): value is { type: number; code: number; num: number } =>
  typeof value === 'object' && value !== null && 'type' in value && 'code' in value && 'num' in value;

/** All that a cell gives or costs, however deep it lies. */
function triplesIn(value: unknown): Triple[] {
  if (typeof value === 'string')
    return value.startsWith('[') || value.startsWith('{') ? triplesIn(readJson(value)) : [];
  if (isTriple(value)) return [value];
  if (isRecord(value)) return [[value.type, value.code, value.num]];
  if (Array.isArray(value)) return value.flatMap(triplesIn);
  if (value && typeof value === 'object' && !('x' in value)) return Object.values(value).flatMap(triplesIn);
  return [];
}

const rowsOfEntities: Partial<Record<Entity, (code: number) => unknown>> = {
  [Entity.EEntityTypeMoney]: (code) => currency(Entity.EEntityTypeMoney, code),
  [Entity.EEntityTypeExp]: (code) => currency(Entity.EEntityTypeExp, code),
  [Entity.EEntityTypeItem]: (code) => t.ItemLO.get(code),
  [Entity.EEntityTypeHero]: (code) => t.HeroLO.get(code),
  [Entity.EEntityTypeHeroArtifact]: (code) => t.HeroArtifactLO.get(code),
};
const currency = (type: Entity, code: number) =>
  rowsOf(t.PropertyColorLO).find((row) => row.type === type && row.code === code);

/** Columns that hold rewards or costs. */
const PRICES = /^(costs?|rewards?|passRewards|sellRewards|chipRewards|gifts|effect|constValue|itemCosts)$/;
const priced = () =>
  everyRow().flatMap(({ table, row }) =>
    Object.keys(table.columns)
      .filter((name) => PRICES.test(name))
      .flatMap((name) =>
        triplesIn((row as Record<string, unknown>)[name]).map((triple) => ({ table, name, triple })),
      ),
  );

describe('the sample game holds together', () => {
  it('has what was promised', () => {
    const heroes = rowsOf(t.HeroLO).filter((row) => row.isShow);
    const kinds = new Set(heroes.map((row) => row.subType));
    expect(kinds.size).toBeGreaterThanOrEqual(60);
    expect(t.HangUpLO.store.length).toBe(300);
    for (const race of [1, 2, 3, 4]) {
      for (const profession of [1, 2, 3, 4, 5, 6]) {
        expect(heroes.some((row) => row.race === race && row.profession === profession)).toBe(true);
      }
    }
  });

  it('every thing that is given or asked for exists', () => {
    const unknown = priced().filter(({ triple: [type, code] }) => !rowsOfEntities[type as Entity]?.(code));
    expect(unknown.map(({ table, name, triple }) => `${table.name}.${name}: ${triple}`)).toEqual([]);
  });

  it('every item that is asked for can be had', () => {
    const [asked, given] = [new Set<number>(), new Set<number>()];
    for (const { name, triple } of priced()) {
      if (triple[0] === Entity.EEntityTypeItem) (/cost/i.test(name) ? asked : given).add(triple[1]);
    }
    expect(
      [...asked].filter((code) => !given.has(code) && !waysTo(code)).map((code) => t.ItemLO.get(code)?.name),
    ).toEqual([]);
  });
  const waysTo = (code: number) =>
    rowsOf(t.MainWayLO).some((row) => row.entityType === Entity.EEntityTypeItem && row.code === code);

  it('heroes, skills, effects, buffs, looks and enemies name each other rightly', () => {
    const heroes = rowsOf(t.HeroLO);
    const skills = rowsOf(t.SkillBaseLO);
    const effects = rowsOf(t.SkillEffectLO);
    expect(
      missing(
        heroes.map((row) => row.avatarCode),
        t.AvatarLO,
      ),
    ).toEqual([]);
    const slots = ['normalSkill', 'actSkill', 'posSkill1', 'posSkill2', 'posSkill3'] as const;
    expect(
      missing(
        heroes.flatMap((row) => slots.map((slot) => row[slot])),
        t.SkillBaseLO,
      ),
    ).toEqual([]);
    expect(
      missing(
        skills.flatMap((row) => [...(row.skillEffect ?? [])]),
        t.SkillEffectLO,
      ),
    ).toEqual([]);
    expect(
      missing(
        skills.map((row) => row.nextCode),
        t.SkillBaseLO,
      ),
    ).toEqual([]);
    expect(
      missing(
        effects.flatMap((row) => [...(row.buffs ?? [])]),
        t.BuffLO,
      ),
    ).toEqual([]);
    expect(
      missing(
        rowsOf(t.HeroUpstarCostsLO).map((row) => row.nextCode),
        t.HeroLO,
      ),
    ).toEqual([]);
    expect(
      missing(
        rowsOf(t.HeroHandbookLO).map((row) => row.code),
        t.HeroLO,
      ),
    ).toEqual([]);
    expect(
      missing(
        rowsOf(t.CreepLO).map((row) => row.heroId),
        t.HeroLO,
      ),
    ).toEqual([]);
    const sections = rowsOf(t.HangUpLO);
    expect(
      missing(
        sections.flatMap((row) => [...(row.round ?? [])]),
        t.HangUpCreepLO,
      ),
    ).toEqual([]);
    expect(
      missing(
        sections.map((row) => row.rewardsShow),
        t.HangUpLO,
      ),
    ).toEqual([]);
    const groups = rowsOf(t.HangUpCreepLO);
    const places = ['creep1', 'creep2', 'creep3', 'creep4', 'creep5'] as const;
    const fighters = groups.map((row) => places.flatMap((place) => readJson<number[]>(row[place])[0] ?? []));
    expect(fighters.every((codes) => codes.length > 0)).toBe(true);
    expect(missing(fighters.flat(), t.CreepLO)).toEqual([]);
    expect(
      missing(
        rowsOf(t.ItemLO).map((row) => row.goodsId),
        t.ShopLO,
      ),
    ).toEqual([]);
    expect(
      missing(
        rowsOf(t.MainWayLO).flatMap((row) => [...(row.ways ?? [])]),
        t.WayLO,
      ),
    ).toEqual([]);
    expect(
      missing(
        rowsOf(t.GuideFlowLO).flatMap((row) => [...(row.steps ?? [])]),
        t.GuideStepLO,
      ),
    ).toEqual([]);
    expect(
      missing(
        rowsOf(t.GuideStepLO).map((row) => row.storyID),
        t.StorySubLO,
      ),
    ).toEqual([]);
  });

  it('levels have no gaps', () => {
    const ladders = [
      [t.PlayerLevelUpgradeLO, 'level'],
      [t.HeroUpgradeCostsLO, 'level'],
      [t.HeroSectionLO, 'id'],
      [t.HangUpLO, 'id'],
      [t.HangUpChapterLO, 'id'],
    ] as const;
    for (const [table, key] of ladders) {
      const levels = rowsOf<object>(table as never).map(
        (row) => (row as unknown as Record<string, number>)[key],
      );
      expect(levels, table.name).toEqual(levels.map((_, place) => place + 1));
    }
  });

  it('every feature opens on the way, the first ones soon after each other', () => {
    const stages = rowsOf(t.UnlockLO).map((row) => {
      const [kind, stage] = readJson<[Need, number]>(row.condition);
      expect(kind).toBe(Need.HangUpSection);
      return stage;
    });
    expect(Math.max(...stages)).toBeLessThanOrEqual(300);
    const early = [...new Set(stages)].sort((a, b) => a - b).filter((stage) => stage <= 40);
    const gaps = early.map((stage, i) => stage - (early[i - 1] ?? 0));
    expect(Math.max(...gaps)).toBeLessThanOrEqual(5);
  });

  it('all names have an English translation', () => {
    const translated = new Set(
      english.flatMap(({ rows }) => rows as { source: string }[]).map(({ source }) => source),
    );
    const names = [...rowsOf(t.ItemLO), ...rowsOf(t.AvatarLO), ...rowsOf(t.SkillBaseLO)];
    expect(names.map(({ name }) => name).filter((name) => name && !translated.has(name))).toEqual([]);
  });
});

describe('a player who spends his honey on levels', () => {
  const HEROES = 5;
  /** So much of a stage's reward comes in each minute that its heroes fight. */
  const SHARE_A_MINUTE = 0.1;
  const honeyOf = (stage: t.HangUpLO) =>
    triplesIn(stage.passRewards).find(([type]) => type === Entity.EEntityTypeItem)?.[2] ?? 0;

  it('passes every stage within a day of waiting', () => {
    const costs = rowsOf(t.HeroUpgradeCostsLO).map((row) => row.costs);
    let level = 1;
    let honey = 0;
    const waits: string[] = [];
    for (const stage of rowsOf(t.HangUpLO)) {
      const creep = t.CreepLO.get(([...(stage.round ?? [])][0] ?? 0) * 10 + 1);
      const income = honeyOf(stage);
      while (level < (creep?.level ?? 0)) honey -= HEROES * (costs[level++ - 1] ?? Number.POSITIVE_INFINITY);
      const minutes = Math.max(0, -honey) / (income * SHARE_A_MINUTE);
      if (minutes > 24 * 60) waits.push(`${stage.id}: ${Math.round(minutes / 60)} h`);
      honey = Math.max(honey, 0) + income;
    }
    expect(waits).toEqual([]);
    expect(level).toBeLessThanOrEqual(costs.length);
  });
});

import { afterEach, expect, it, vi } from 'vitest';
import { setRewardMaker } from '#config/column/rewards';
import {
  AvatarLO,
  CanyonLevelLO,
  ChampionLO,
  FishLO,
  GuideStepLO,
  HeroLO,
  SkillBaseLO,
  TaskLO,
} from '#config/tables';
import { BinaryReader } from '#runtime/codec/BinaryReader';
import { List } from '#runtime/List';
import { LogMgr } from '#runtime/LogMgr';
import { fillTable } from './fillTable';

afterEach(() => {
  vi.restoreAllMocks();
  setRewardMaker();
});

it('reads every kind of column as it was written', () => {
  fillTable(SkillBaseLO, [
    { id: 1, name: '火球术', skillEffect: [7, -8], tiggerCondition: ['OnHit', 3], derma: [[1, 2], [], [3]] },
    { id: 2, label: '𠮷 and ASCII é', desc: '长'.repeat(40_000), attr: 'x'.repeat(70_000) },
    { id: 3, iconName: 'icon', name: '\ufeff冰' },
  ]);
  const [fire, long, last] = SkillBaseLO.store.getValues();
  expect(fire.name).toBe('火球术');
  expect([...(fire.skillEffect ?? [])]).toEqual([7, -8]);
  expect(fire.tiggerCondition).toEqual(['OnHit', 3]);
  expect(fire.derma?.map((list) => list && [...list])).toEqual(List.of([1, 2], undefined, [3]));
  expect([long.label, long.desc.length, long.attr.length]).toEqual(['𠮷 and ASCII é', 40_000, 70_000]);
  // An empty list is read as undefined, empty JSON as an empty list.
  expect([long.skillEffect, long.tiggerCondition]).toEqual([undefined, []]);
  expect([last.iconName, last.name]).toEqual(['icon', '\ufeff冰']);

  fillTable(ChampionLO, [{ id: 1, fightCapacity: 9_007_199_254_740_991, passReward: [[1, 2, 3]] }]);
  expect(ChampionLO.get(1)).toMatchObject({
    fightCapacity: 9_007_199_254_740_991,
    passReward: '[[1,2,3]]',
    creep1: '',
  });
  fillTable(GuideStepLO, [{ id: 1, offset: { x: -1.5, y: 20 } }]);
  expect(GuideStepLO.get(1)?.offset).toEqual({ x: -1.5, y: 20 });
  fillTable(AvatarLO, [{ code: 1, talks: ['a', '你好'] }]);
  expect([...(AvatarLO.get(1)?.talks ?? [])]).toEqual(['a', '你好']);
});

it('finds rows by key or by position, in the order of the file', () => {
  fillTable(HeroLO, [{ code: 30 }, { code: 4, quality: 5 }]);
  expect([HeroLO.get(4)?.quality, HeroLO.get(5)]).toEqual([5, undefined]);
  expect(HeroLO.store.getKeys()).toEqual([30, 4]);
  expect(HeroLO.get(4)).toBe(HeroLO.store.getValueByIndex(1));
  expect(HeroLO.get(4)).toBeInstanceOf(HeroLO);

  fillTable(CanyonLevelLO, [{ level: 1 }, { level: 1 }]);
  expect([CanyonLevelLO.get(1)?.level, CanyonLevelLO.get(2), CanyonLevelLO.store.length]).toEqual([
    1,
    undefined,
    2,
  ]);
  fillTable(CanyonLevelLO, []);
  expect([CanyonLevelLO.get(0), CanyonLevelLO.store.length]).toEqual([undefined, 0]);
});

it('refuses changes to a table', () => {
  fillTable(HeroLO, [{ code: 1 }]);
  fillTable(TaskLO, [{ code: 1, target: [5] }]);
  const hero = HeroLO.get(1) as { quality: number };
  expect(() => HeroLO.store.remove(1)).toThrow(TypeError);
  expect(() => TaskLO.get(1)?.target?.add(6)).toThrow(TypeError);
  expect(() => {
    hero.quality = 9;
  }).toThrow(TypeError);
});

it('creates the reward list of a row when it is first read, and caches it', () => {
  fillTable(TaskLO, [
    { code: 1, rewards: [[3, 30100001, 5e9]] },
    { code: 2, rewards: [[1, 2, 3]] },
  ]);
  const maker = vi.fn((records) => ({ entites: records, length: 99 }));
  setRewardMaker(maker as never);
  const task = TaskLO.get(2);
  expect(maker).not.toHaveBeenCalled();
  expect(task?.rewards).toBe(task?.rewards);
  expect(maker.mock.calls).toEqual([[List.of({ type: 1, code: 2, num: 3 })]]);
  setRewardMaker();
  expect(TaskLO.get(1)?.rewards.entites[0]).toEqual({ type: 3, code: 30100001, num: 5e9 });
});

it('writes rows as JSON with their columns', () => {
  fillTable(CanyonLevelLO, [{ subType: 1, level: 2, skill: 3, weight: 4 }]);
  expect(JSON.stringify(CanyonLevelLO.store)).toBe('[{"subType":1,"level":2,"skill":3,"weight":4}]');
});

it('logs which table is damaged and keeps the rows before the damage', () => {
  const log = vi.spyOn(LogMgr, 'logError').mockReturnValue();
  const init = (
    table: typeof HeroLO | typeof CanyonLevelLO | typeof FishLO,
    bytes: number[],
    rows: number,
  ) => {
    const reader = new BinaryReader();
    reader.init(new Uint8Array(bytes));
    table.init(reader, bytes.length, rows);
    return table.store.length;
  };
  const row = Array(16).fill(0);
  expect(init(CanyonLevelLO, [...row, ...row, 1], 2)).toBe(2);
  expect(init(CanyonLevelLO, row, 2 ** 31 - 1)).toBe(0);
  expect(init(CanyonLevelLO, row, -1)).toBe(0);
  // The second fish has a name that is longer than the table.
  const fish = [0, 0, 0, 1, 1, 65, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0];
  expect(init(FishLO, [...fish, 0, 0, 0, 2, 200, 1, ...fish], 2)).toBe(1);
  expect(FishLO.get(1)?.name).toBe('A');
  expect(log.mock.calls.map(([text]) => text)).toEqual([
    ...Array(3).fill('读取【CanyonLevelLO时发生错误，请检查配置！！】'),
    '读取【FishLO时发生错误，请检查配置！！】',
  ]);
});

it('reads damaged JSON as an empty list', () => {
  const log = vi.spyOn(LogMgr, 'logError').mockReturnValue();
  const reader = new BinaryReader();
  const bytes = [0, 0, 0, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 1, 91, 2, 91, 93, 0, 0, 0, 0, 0, 0, 7];
  reader.init(new Uint8Array(bytes));
  FishLO.init(reader, bytes.length, 1);
  expect(FishLO.get(1)).toMatchObject({ sizeRage: [], basePrice: [], xoffset: 7 });
  expect(log).toHaveBeenCalledOnce();
});

import { expect, it } from 'vitest';
import {
  ACTIVITY_ENTRANCE,
  ACTIVITY_ENTRANCE_MODULE,
  ATTR_CONFIG,
  CAN_LEVEL_TO_MODULEID,
  PerformType,
} from '#core/constant/ClientEnum';
import { Feature } from '#proxy/proto/CommonProto';

it('gives all variants of an attribute the same name, by which screens find them', () => {
  const names = [1, 501, 601, 1001, 1501, 1601].map((id) => ATTR_CONFIG[id]?.name);
  expect(names).toEqual(['攻击', '攻击', '攻击', '全体攻击', '全体攻击', '全体攻击']);
});

it('has only the attributes that exist in the game', () => {
  expect(Object.keys(ATTR_CONFIG)).toHaveLength(142);
  const unknown = [31, 45, 500, 531, 605, 1032, 1045, 1500, 1605];
  expect(unknown.filter((id) => ATTR_CONFIG[id])).toEqual([]);
});

it('gives every remote switch a unique number, so that its name can be found by the number', () => {
  const names = Object.keys(PerformType).filter((key) => Number.isNaN(Number(key)));
  expect(names).toHaveLength(90);
  expect(names.filter((name) => PerformType[PerformType[name as keyof typeof PerformType]] !== name)).toEqual(
    [],
  );
});

it('uses the feature ids of the protocol', () => {
  expect(ACTIVITY_ENTRANCE_MODULE).toEqual({
    [ACTIVITY_ENTRANCE.FIX]: Feature.WonderfulActivity,
    [ACTIVITY_ENTRANCE.CYCLE]: Feature.TimeLimitActivity,
    [ACTIVITY_ENTRANCE.COMMON]: Feature.NormalWonderfulActivity,
    [ACTIVITY_ENTRANCE.COMMON2]: Feature.SpecWonderfulActivity,
  });
  const { CaptureCan1, CaptureCan2, CaptureCan3, CaptureCan4, CaptureCan5 } = Feature;
  expect(Object.values(CAN_LEVEL_TO_MODULEID)).toEqual([
    CaptureCan1,
    CaptureCan2,
    CaptureCan3,
    CaptureCan4,
    CaptureCan5,
  ]);
});

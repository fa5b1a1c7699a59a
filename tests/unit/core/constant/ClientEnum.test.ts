import { expect, it } from 'vitest';
import { ATTR_CONFIG, PerformType } from '#core/constant/ClientEnum';

it('names all kinds of an attribute alike, since screens find them by their names', () => {
  const names = [1, 501, 601, 1001, 1501, 1601].map((id) => ATTR_CONFIG[id]?.name);
  expect(names).toEqual(['攻击', '攻击', '攻击', '全体攻击', '全体攻击', '全体攻击']);
});

it('has no attributes beyond the kinds that the game knows', () => {
  expect(Object.keys(ATTR_CONFIG)).toHaveLength(142);
  const unknown = [31, 45, 500, 531, 605, 1032, 1045, 1500, 1605];
  expect(unknown.filter((id) => ATTR_CONFIG[id])).toEqual([]);
});

it('gives every remote switch a number of its own, so that the number leads back to its name', () => {
  const names = Object.keys(PerformType).filter((key) => Number.isNaN(Number(key)));
  expect(names).toHaveLength(90);
  expect(names.filter((name) => PerformType[PerformType[name as keyof typeof PerformType]] !== name)).toEqual(
    [],
  );
});

import '#module/features';
import { beforeEach, expect, it } from 'vitest';
import { AttributeDescLO } from '#config/table/heroes';
import { VipLO } from '#config/table/shops';
import { privilegeLines } from '#module/recharge/privilegeLines';
import { fillTable } from '../common/view/stage';

/** Marks the privileges that players can see. */
const visibilityRow = {
  level: 999999,
  goldEarnRatio: 1,
  friendMaxNum: 1,
  shopAutoBuy: 1,
  attr1: 1,
  refreshShopTimes: 0,
};

beforeEach(() => {
  fillTable(AttributeDescLO, [
    { type: 1, shortDesc: 'A' },
    { type: 2, shortDesc: 'B' },
    { type: 3, shortDesc: 'C' },
  ]);
});

/** Texts of a level's privileges, without colour tags. */
function linesOf(row: object): string[] {
  fillTable(VipLO, [{ level: 1, ...row }, visibilityRow] as never);
  return privilegeLines(1).map(({ desc }) => desc.replace(/<[^>]+>/g, ''));
}

it.each([
  ['a rate', { goldEarnRatio: 150 }, ['主线金币及挂机金币收益：+15%']],
  ['a count', { friendMaxNum: 5 }, ['可添加好友数：+5']],
  ['a flag', { shopAutoBuy: 1 }, ['黑市可勾选自动刷新购买商品']],
  ['no hidden privilege', { refreshShopTimes: 5 }, []],
  ['no privilege with a value of 0', { friendMaxNum: 0, attr1: [[1, 0]] }, []],
  [
    'the first attribute without a percent sign',
    {
      attr1: [
        [1, 200],
        [2, 300],
      ],
    },
    ['上阵英雄A+2，B+3%'],
  ],
  [
    'later attributes with a percent sign, also if the first is 0',
    {
      attr1: [
        [1, 0],
        [2, 300],
      ],
    },
    ['上阵英雄B+3%'],
  ],
])('shows %s', (_what, row, lines) => {
  expect(linesOf(row)).toEqual(lines);
});

import '#module/features';
import { beforeEach, expect, it } from 'vitest';
import { AttributeDescLO } from '#config/table/heroes';
import { VipLO } from '#config/table/shops';
import { privilegeLines } from '#module/recharge/privilegeLines';
import { fillTable } from '../common/view/stage';

const shown = {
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

/** Without their colours. */
function linesOf(row: object): string[] {
  fillTable(VipLO, [{ level: 1, ...row }, shown] as never);
  return privilegeLines(1).map(({ desc }) => desc.replace(/<[^>]+>/g, ''));
}

it.each([
  ['a rate', { goldEarnRatio: 150 }, ['主线金币及挂机金币收益：+15%']],
  ['a count', { friendMaxNum: 5 }, ['可添加好友数：+5']],
  ['a flag', { shopAutoBuy: 1 }, ['黑市可勾选自动刷新购买商品']],
  ['nothing that players are not shown', { refreshShopTimes: 5 }, []],
  ['nothing that a level lacks', { friendMaxNum: 0, attr1: [[1, 0]] }, []],
  [
    'a plain first attribute',
    {
      attr1: [
        [1, 200],
        [2, 300],
      ],
    },
    ['上阵英雄A+2，B+3%'],
  ],
  [
    'the percent sign by the place in the whole list',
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

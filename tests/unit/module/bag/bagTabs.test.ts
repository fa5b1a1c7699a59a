import '#module/features';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { ItemLO } from '#config/table/items';
import type { RewardList } from '#framework/service/entity/RewardList';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { BagModule } from '#module/bag/BagModule';
import { ItemRequests } from '#module/bag/ItemRequests';
import { BagChipSelecter } from '#module/bag/selecter/BagChipSelecter';
import { BagGiftSelecter } from '#module/bag/selecter/BagGiftSelecter';
import { BagItemSelecter } from '#module/bag/selecter/BagItemSelecter';
import { crystalRequests } from '#module/crystal_tower/crystalRequests';
import { LostAnswers } from '#module/net/LostAnswers';
import { ItemType, UseType } from '#proxy/proto/PropProto';
import { LogMgr } from '#runtime/LogMgr';
import { forgetSingles } from '#runtime/single';
import { fillTable } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

const effect = JSON.stringify({ compoundNum: 10 });
/** Items of each kind, with the tab that lists them. */
const items = [
  ['a gift', { useType: UseType.Direct }, 'gifts'],
  ['a gift that is not shown', { useType: UseType.Direct, showInPropWarehouse: 0 }, ''],
  ['pieces of something', { type: ItemType.EPropTypeChip2, useType: UseType.Compound, effect }, 'gifts'],
  ['a material', { useType: UseType.None }, 'materials'],
  ['a shard', { type: ItemType.EPropTypeChip, showInPropWarehouse: 0 }, 'shards'],
  ['a spirit', { type: ItemType.EPropTypeHeroSpirit, useType: UseType.Direct }, ''],
] as const;
const FIRST_ID = 30000001;
fillTable(
  ItemLO,
  items.map(([name, row], place) => ({
    id: FIRST_ID + place,
    name,
    type: 0,
    color: 1,
    showInPropWarehouse: 1,
    useType: UseType.None,
    ...row,
  })),
);
const tabs = { gifts: BagGiftSelecter, materials: BagItemSelecter, shards: BagChipSelecter };

let line: FakeLine;
beforeEach(() => {
  forgetSingles();
  vi.spyOn(LogMgr, 'log').mockReturnValue();
  line = new FakeLine();
  BagModule.Ins.updateItemInfo(items.map((_, place) => ({ code: FIRST_ID + place, num: 9 })));
});
afterEach(() => vi.restoreAllMocks());

it.each(items)('%s is listed in its tab only', (name, _row, expectedTab) => {
  const found = Object.entries(tabs).filter(([, tab]) =>
    [...tab.getAllInfo()].some((item) => item.name === name),
  );
  expect(found.map(([tab]) => tab).join()).toBe(expectedTab);
});

it('pieces can be put together once there are enough', () => {
  const pieces = () => [...BagGiftSelecter.getAllInfo()][1];
  expect(BagGiftSelecter.actionFor(pieces())).toBeUndefined();
  BagModule.Ins.addItem({ code: FIRST_ID + 2, num: 1 });
  expect(BagGiftSelecter.actionFor(pieces())?.words).toBe('合成');
});

it('sends no second request until the first has its answer or, if that is lost, its rewards are known', () => {
  vi.spyOn(PopMgr.Ins, 'show').mockReturnValue();
  const open = vi.spyOn(UIMgr.Ins, 'open').mockReturnValue(undefined as never);
  const press = () => ItemRequests.Ins.use(FIRST_ID, 1);
  press();
  press();
  line.close();
  press();
  crystalRequests.open(FIRST_ID, 1, () => {});
  expect(line.sent.map(([name]) => name)).toEqual(['UseProp']);
  BagModule.Ins.addItem({ code: FIRST_ID + 3, num: 5 });
  LostAnswers.Ins.onReloaded();
  const [[, , shown]] = open.mock.calls as unknown as [[unknown, unknown, { entityList: RewardList }]];
  expect(shown.entityList.entites.map(({ code, num }) => [code, num])).toEqual([[FIRST_ID + 3, 5]]);
  press();
  expect(line.sent.map(([name]) => name)).toEqual(['UseProp', 'UseProp']);
});

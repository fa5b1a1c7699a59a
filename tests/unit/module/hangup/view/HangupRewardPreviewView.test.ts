import '#module/features';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { HangUpLO } from '#config/table/hangUp';
import { PropertyColorLO } from '#config/table/items';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { UIMgr } from '#framework/view/UIMgr';
import { HangupRewardPreviewView } from '#module/hangup/views';
import { clock } from '#runtime/Clock';
import { fillTable, find, openStage, show } from '../../common/view/stage';

fillTable(PropertyColorLO, [{ type: 1, code: 1, name: '', icon: '' }]);
const stage = (id: number, count: number, rewardsShow = 0) => ({
  id,
  rewardsShow,
  rewards: EntityDataLoader.Ins.getRewardList(Array(count).fill({ type: 1, code: 1, num: 5 })),
});
fillTable(HangUpLO, [stage(1, 3), stage(2, 4, 3), stage(3, 6)]);

beforeEach(openStage);
afterEach(async () => {
  UIMgr.Ins.close(HangupRewardPreviewView, false);
  await clock.advance(0);
  vi.restoreAllMocks();
});

const sizeOf = (name: string) => [find(name).width, find(name).height];

it('is as large as the rewards of the stage and of a later one', async () => {
  await show(HangupRewardPreviewView, { sectionID: 2 });
  expect([sizeOf('ScrollListView'), sizeOf('ScrollListView2')]).toEqual([[700, 225], [700, 450]]); // biome-ignore format: pairs
  expect([find('main').height, find('lb_tipsxx').y]).toEqual([938, -569]);
  await show(HangupRewardPreviewView, { sectionID: 1 });
  expect([sizeOf('ScrollListView'), find('ScrollListView2').active]).toEqual([[525, 225], false]);
  expect([find('main').height, find('lb_tipsxx').y]).toEqual([428, -314]);
});

import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { PropertyColorLO } from '#config/table/items';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonRewardPreviewView } from '#module/common/views';
import { clock } from '#runtime/Clock';
import { fillTable, find, openStage, show } from './stage';

fillTable(PropertyColorLO, [{ type: 1, code: 1, name: 'gems', icon: 'gem', color: 5, desc: '' }]);

beforeEach(openStage);
afterEach(() => {
  UIMgr.Ins.closeAllViewAndPanel();
  vi.restoreAllMocks();
});

it('is as high as its tip and one row; five or more rewards scroll in an area of fixed height', async () => {
  const heights: [panel: number, window: number, list: number][] = [];
  for (const [count, tip] of [[4, 'one of these'], [4], [5], [40]] as const) {
    const entityList = EntityDataLoader.Ins.getRewardList(Array(count).fill({ type: 1, code: 1, num: 5 }));
    await show(CommonRewardPreviewView, tip ? { entityList, tip } : { entityList });
    await clock.advance(100);
    const panel = UIMgr.Ins.getView(CommonRewardPreviewView)!.root.height;
    heights.push([panel, find('scrollView').height, find('list').height]);
  }
  const [withTip, four, five, many] = heights;
  expect(four[1]).toBe(four[2]);
  expect(withTip[0]).toBeGreaterThan(four[0]);
  expect(five[1]).toBeGreaterThan(four[1]);
  expect(many.slice(0, 2)).toEqual(five.slice(0, 2));
  expect(many[2]).toBeGreaterThan(many[1]);
});

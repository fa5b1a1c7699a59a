import { afterEach, expect, it, vi } from 'vitest';
import { TouchDispatcher } from '#engine/input/TouchDispatcher';
import { ScrollView } from '#engine/ui/ScrollView';
import { PopMgr } from '#framework/view/PopMgr';
import { PopMsgView } from '#framework/view/pop/PopMsgView';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { entriesOf } from '#module/common/view/AnnouncementPanel';
import { sectionsOf } from '#module/common/view/CommonRulerHelperView';
import { CommonResetView, CommonRulerHelperView } from '#module/common/views';
import { TaskPopMsgView } from '#module/task/views';
import { clock } from '#runtime/Clock';
import { find, openStage, show } from './stage';

afterEach(() => {
  UIMgr.Ins.closeAllViewAndPanel();
  vi.restoreAllMocks();
});

it('splits rules into numbered sections', () => {
  const rows = [['Title', 1], ['one'], ['two', 0], ['', 0], ['three']] as const;
  expect(sectionsOf(rows)).toEqual([
    { lb_title: 'Title', content: 'one\ntwo\n', index: 1 },
    { lb_title: '', content: 'three\n', index: 2 },
  ]);
  expect(sectionsOf([...rows, []])).toHaveLength(3);
});

it('also numbers sections without a title, and never lets them overlap', async () => {
  openStage();
  await show(CommonRulerHelperView, { content: [['Title', 1], ['one'], [], ['two'], []] });
  await clock.advance(300);
  const sections = find('gp_content').children;
  const numbers = sections.map((section) => section.find('lb_index')!);
  expect(numbers.map((number) => number.activeInHierarchy)).toEqual([true, true, true]);
  expect(sections.map((section) => section.find('gp_title')!.active)).toEqual([true, false, false]);
  const ends = sections.map(({ y, height }) => [y + height / 2, y - height / 2]);
  for (const [i, [, bottom]] of ends.slice(0, -1).entries()) expect(bottom).toBeGreaterThan(ends[i + 1][0]);
  for (const [i, number] of numbers.entries()) {
    const { y } = sections[i].toLocal(number.toWorld());
    expect(Math.abs(y) + number.height / 2).toBeLessThanOrEqual(sections[i].height / 2);
  }
});

it('keeps the rules open below toasts and while they are dragged, and closes them for any other screen', async () => {
  openStage();
  const say = vi.spyOn(PopMgr.Ins, 'show').mockImplementation(() => {});
  await show(CommonRulerHelperView, { moduleId: 999 }, UILayerType.Tooltip);
  expect(say).toHaveBeenCalledWith('找不到对应说明配置');
  expect(find('gp_content').children.filter(({ active }) => active)).toEqual([]);
  await show(CommonRulerHelperView, { content: Array(50).fill(['line']) }, UILayerType.Tooltip);
  UIMgr.Ins.open(PopMsgView, UILayerType.GM, [{ text: 'hello' }]);
  await vi.waitFor(() => expect(UIMgr.Ins.getView(PopMsgView)?.isInit).toBe(true));
  await show(TaskPopMsgView, undefined, UILayerType.PopTip);
  await clock.advance(500);
  const touches = new TouchDispatcher(() => find('commonRulerHelperView'));
  const { x, y } = find('ScrollListView').toWorld();
  touches.begin(1, { x, y });
  touches.move(1, { x, y: y + 100 });
  touches.end(1, { x, y: y + 100 });
  await clock.advance(500);
  expect(find('ScrollListView').getComponent(ScrollView)?.getScrollOffset().y).toBeGreaterThan(0);
  expect(UIMgr.Ins.isOpen(CommonRulerHelperView)).toBe(true);
  await show(CommonResetView, { tip: '', reward: [], confirmCB: () => {} });
  expect(UIMgr.Ins.isOpen(CommonRulerHelperView)).toBe(false);
});

it('joins lines of an announcement into paragraphs, also across its title', () => {
  const rows = [
    { type: 4, desc: 'one', point: 0 },
    { type: 1, desc: 'News', point: 0 },
    { type: 4, desc: 'two', point: 0 },
    { type: 2, desc: 'Next', point: 2 },
    { type: 4, desc: 'three', point: 0 },
  ];
  expect(entriesOf(rows).map(({ desc }) => desc)).toEqual(['one\ntwo', 'Next', 'three']);
  expect(rows[0].desc).toBe('one');
});

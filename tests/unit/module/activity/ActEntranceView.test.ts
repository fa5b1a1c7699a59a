import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { GradientBackground } from '#engine/effects/GradientBackground';
import { Label } from '#engine/text/Label';
import { ListEvent } from '#framework/view/list/Cell';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { ViewStackComponent } from '#framework/view/ViewStackComponent';
import { ActivityConfig } from '#module/activity/ActivityConfig';
import { ActivityModule } from '#module/activity/ActivityModule';
import { ActivityModuleEventType as ActivityEvent } from '#module/activity/ActivityModuleEventType';
import { ActEntranceView } from '#module/activity/views';
import { ActView6 } from '#module/gifts/views';
import { ActivityType, CommonActivityInfoP_Activity_S2C } from '#proxy/proto/ActivityProto';
import { clock } from '#runtime/Clock';
import { find, openStage, show, tap, tapAt } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

const store = ActivityModule.Ins;
const ENTRANCE = 2;
/** Two activities with tasks, and one without a screen. */
const [HARVEST, LANTERNS, NO_SCREEN] = [ActivityType.MonthCommonTask, 9_013, 77_001];
const task = (code: number) => [code, [1], [[1, 1, 5]], 0, `task ${code}`];

/** Starts an activity with one task, which is done when `key` is 1. */
function run(code: number, priority: number, key = 0): void {
  ActivityConfig.Ins.addActivityImg(code, {
    id: code,
    priority,
    inList: 1,
    entrance: ENTRANCE,
    img_icon: '[]',
    img_title: '[]',
    des_title: `["${code}"]`,
  } as never);
  store.setInfo(code, {
    endDt: 4e9,
    config: [1, [task(code)]],
    typeCode: code === NO_SCREEN ? 0 : ActivityType.MonthCommonTask,
  });
  store.setData(code, { tasks: [{ code, key }] });
}

/** The selected activity's code, and the title on its page. */
const selectedPage = async () => {
  await clock.advance(100);
  const { curActCode } = UIMgr.Ins.getView(ActEntranceView) as unknown as { curActCode: number };
  return [
    curActCode,
    find('activityRow').active && find('list').find('lb_title')?.getComponent(Label)?.string,
  ];
};

beforeAll(() => {
  openStage();
  store.onLoad();
});
beforeEach(() => {
  openStage();
  new FakeLine();
  store.onEnterGame();
});
afterEach(async () => {
  UIMgr.Ins.close(ActEntranceView, false);
  store.onExitGame();
  await clock.advance(0);
  vi.restoreAllMocks();
});

it('selects the first activity with a reward to claim, else the first that has a screen', async () => {
  run(NO_SCREEN, 1);
  run(HARVEST, 2);
  run(LANTERNS, 3, 1);
  await show(ActEntranceView, { entrance: ENTRANCE });
  await vi.waitFor(async () => expect(await selectedPage()).toEqual([LANTERNS, `task ${LANTERNS}`]), 5000);
  // When it ends, the next one with a screen is selected.
  store.setInfo(LANTERNS, { endDt: 1 });
  store.dispatchEvent(ActivityEvent.UPDATE_ENTR_VIEW);
  expect(await selectedPage()).toEqual([HARVEST, `task ${HARVEST}`]);
});

it('stays open after a reconnect, unless one of its activities has ended in between', async () => {
  const line = new FakeLine();
  const isOpenAfter = (code: number, endDt: number) => {
    for (const [place, other] of [HARVEST, LANTERNS].entries()) {
      run(other, place);
      store.setInfo(other, { endDt: other === LANTERNS ? 1 : 4e9 });
      line.receive(new CommonActivityInfoP_Activity_S2C(), { code: other, info: '{"tasks":[]}' });
    }
    store.setInfo(code, { endDt });
    store.onUpdateData();
    return UIMgr.Ins.isOpen(ActEntranceView);
  };
  run(HARVEST, 1);
  await show(ActEntranceView, { entrance: ENTRANCE, code: HARVEST });
  expect(isOpenAfter(LANTERNS, 1), 'LANTERNS had ended before').toBe(true);
  expect(isOpenAfter(HARVEST, 1)).toBe(false);
});

it('closes after a reconnect if the server has withdrawn the activity before its end', async () => {
  const line = new FakeLine();
  run(HARVEST, 1);
  line.receive(new CommonActivityInfoP_Activity_S2C(), { code: HARVEST, info: '{"tasks":[]}' });
  await show(ActEntranceView, { entrance: ENTRANCE, code: HARVEST });
  store.onUpdateData();
  expect(UIMgr.Ins.isOpen(ActEntranceView)).toBe(true);
  store.setInfos([]);
  expect(UIMgr.Ins.isOpen(ActEntranceView)).toBe(false);
});

it('shows its page at once also if it is opened while the data load anew', async () => {
  run(HARVEST, 1);
  store.onUpdateData();
  await show(ActEntranceView, { entrance: ENTRANCE });
  await vi.waitFor(async () => expect(await selectedPage()).toEqual([HARVEST, `task ${HARVEST}`]), 5000);
});

it('takes the colour of its page, also when it opens again with a page that was loaded before', async () => {
  const SIGN_IN = ActivityType.DailySignIn;
  run(HARVEST, 1);
  run(SIGN_IN, 2);
  store.setInfo(SIGN_IN, { endDt: 4e9, config: [[1, [1, 1, 5]]] });
  store.setData(SIGN_IN, { count: 1, targeted: [] });
  const colorOf = async (code: number) => {
    await show(ActEntranceView, { entrance: ENTRANCE, code });
    await selectedPage();
    return find('img_bg2').getComponent(GradientBackground)?.colors;
  };
  const light = await colorOf(HARVEST);
  await vi.waitFor(async () => expect(await colorOf(SIGN_IN)).not.toEqual(light), 5000);
  UIMgr.Ins.close(ActEntranceView, false);
  expect(await colorOf(HARVEST)).toEqual(light);
});

it('blocks taps while a page plays an animation, except on the node that the page leaves free', async () => {
  run(HARVEST, 1);
  run(LANTERNS, 2);
  await show(ActEntranceView, { entrance: ENTRANCE, code: HARVEST });
  await selectedPage();
  store.dispatchEvent(ActivityEvent.BLOCkVIEW, true);
  expect(find('blockNode').active).toBe(true);
  const [free, other] = [find('btn_help'), find('gp_top')];
  store.dispatchEvent(ActivityEvent.BLOCkVIEW, true, { free });
  const isBlocked = (node: typeof free) => find('blockNode').touchRule?.(node.toWorld());
  expect([free, other].map(isBlocked)).toEqual([false, true]);
  store.dispatchEvent(ActivityEvent.BLOCkVIEW, false);
  expect(find('blockNode').active).toBe(false);
});

it('claims a finished task only', async () => {
  const claim = vi.spyOn(store, 'getCommonReward').mockReturnValue();
  run(HARVEST, 1, 1);
  await show(ActEntranceView, { entrance: ENTRANCE });
  await vi.waitFor(async () => expect((await selectedPage())[1]).toBe(`task ${HARVEST}`), 5000);
  tap('btn_operate');
  expect(claim.mock.lastCall?.[0]).toEqual({ code: HARVEST, jsonArgs: `{"code":${HARVEST}}` });
  store.setData(HARVEST, { tasks: [] });
  await clock.advance(50);
  tap('btn_operate');
  expect(claim).toHaveBeenCalledTimes(1);
});

it('tells a player who taps before the answer to wait, also while the page blocks all taps', async () => {
  const say = vi.spyOn(PopMgr.Ins, 'show').mockReturnValue();
  run(HARVEST, 1, 1);
  await show(ActEntranceView, { entrance: ENTRANCE });
  await vi.waitFor(async () => expect((await selectedPage())[1]).toBe(`task ${HARVEST}`), 5000);
  const at = find('btn_operate').toWorld();
  const messages: number[] = [];
  for (const isBlocked of [false, false, true]) {
    store.dispatchEvent(ActivityEvent.BLOCkVIEW, isBlocked);
    tapAt(at);
    messages.push(say.mock.calls.length);
    await clock.advance(1000);
  }
  expect(messages).toEqual([0, 1, 2]);
});

it('highlights one icon, also for an activity on a second tab and after the icons are rebuilt', async () => {
  const [PACKS, WEEKLY] = [ActivityType.TimeLimitGift, 8006];
  run(HARVEST, 1);
  run(PACKS, 2);
  run(LANTERNS, 3);
  const offerGifts = () => {
    for (const code of [PACKS, WEEKLY]) {
      store.setInfo(code, { endDt: 4e9, typeCode: PACKS, config: [[1, 0, [[1, 1, 5]], 1, 0, '', 0]] });
      store.setData(code, { giftL: [] });
    }
  };
  offerGifts();
  await ActView6.load();
  await show(ActEntranceView, { entrance: ENTRANCE, code: PACKS });
  await vi.waitFor(selectedPage, 5000);
  const strip = find('list_topItems').getComponent(ScrollerListComponent) as ScrollerListComponent;
  const icons = () => Array.from(strip.dataProvider) as { index: number; isSelected: boolean }[];
  const highlighted = () => [
    (UIMgr.Ins.getView(ActEntranceView) as unknown as { curActCode: number }).curActCode,
    icons().flatMap(({ index, isSelected }) => (isSelected ? index : [])),
    find('tabBar_actview').active,
  ];
  find('tabBar_actview').getComponent(TabBarComponent)?.setIndex(1);
  expect(highlighted()).toEqual([WEEKLY, [PACKS], true]);
  // Other activities begin, at once or on the next day, and the open page stays: a game may be under way on it.
  const openPage = vi.spyOn(ViewStackComponent.prototype, 'open');
  store.dispatchEvent(ActivityEvent.UPDATE_ENTR_VIEW);
  expect(highlighted()).toEqual([WEEKLY, [PACKS], true]);
  store.onUpdateData();
  store.setInfo(NO_SCREEN, { endDt: 1 });
  // The server announces some of them before it sends the whole list.
  store.dispatchEvent(ActivityEvent.UPDATE_ENTR_VIEW);
  offerGifts();
  run(LANTERNS, 3);
  store.setData(NO_SCREEN, {});
  store.setInfos([]);
  expect(icons().map(({ index }) => index)).toEqual([PACKS, LANTERNS]);
  expect([highlighted(), openPage.mock.calls]).toEqual([[WEEKLY, [PACKS], true], []]);
  strip.dispatchEvent(ListEvent.ItemTapped, 1, icons()[1], strip.node);
  expect(highlighted()).toEqual([LANTERNS, [LANTERNS], false]);
});

it.each([
  [6, 0],
  [7, 255],
])('the arrow of a strip with %i icons has the opacity %i, as six fit', async (count, opacity) => {
  for (let i = 1; i <= count; i++) run(9_100 + i, i);
  await show(ActEntranceView, { entrance: ENTRANCE });
  await vi.waitFor(selectedPage, 5000);
  expect(find('redPoint_scroll').opacity).toBe(opacity);
});

it('the ground fills a window that is wider than a phone', async () => {
  run(HARVEST, 1);
  await show(ActEntranceView, { entrance: ENTRANCE });
  for (const ground of ['img_bg1', 'img_bg2'])
    for (const x of [-1500, 1500]) expect(find(ground).holds({ x, y: 0 }), `${ground} at ${x}`).toBe(true);
});

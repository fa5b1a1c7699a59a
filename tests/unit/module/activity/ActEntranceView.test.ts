import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { Label } from '#engine/text/Label';
import { ListEvent } from '#framework/view/list/Cell';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { UIMgr } from '#framework/view/UIMgr';
import { ViewStackComponent } from '#framework/view/ViewStackComponent';
import { ActivityConfig } from '#module/activity/ActivityConfig';
import { ActivityModule } from '#module/activity/ActivityModule';
import { ActivityModuleEventType as Told } from '#module/activity/ActivityModuleEventType';
import { ActEntranceView } from '#module/activity/views';
import { ActView6 } from '#module/gifts/views';
import { ActivityType, CommonActivityInfoP_Activity_S2C } from '#proxy/proto/ActivityProto';
import { clock } from '#runtime/Clock';
import { find, openStage, show, tap } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

const store = ActivityModule.Ins;
const ENTRANCE = 2;
/** Tasks in rounds are ready or not by what they tell. */
const [HARVEST, LANTERNS, NOBODY] = [ActivityType.MonthCommonTask, 9_013, 77_001];
const task = (code: number) => [code, [1], [[1, 1, 5]], 0, `task ${code}`];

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
    typeCode: code === NOBODY ? 0 : ActivityType.MonthCommonTask,
  });
  store.setData(code, { tasks: [{ code, key }] });
}

/** What is chosen in the strip, and whose page shows. */
const seen = async () => {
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

it('chooses what has something to take, else the first that has a screen', async () => {
  run(NOBODY, 1);
  run(HARVEST, 2);
  run(LANTERNS, 3, 1);
  await show(ActEntranceView, { entrance: ENTRANCE });
  await vi.waitFor(async () => expect(await seen()).toEqual([LANTERNS, `task ${LANTERNS}`]), 5000);
  // It ends, and what is left takes its place.
  store.setInfo(LANTERNS, { endDt: 1 });
  store.dispatchEvent(Told.UPDATE_ENTR_VIEW);
  expect(await seen()).toEqual([HARVEST, `task ${HARVEST}`]);
});

it('stays open at a reconnect, unless one of its activities has ended since', async () => {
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
  expect(isOpenAfter(LANTERNS, 1), 'it was over before').toBe(true);
  expect(isOpenAfter(HARVEST, 1)).toBe(false);
});

it('takes no taps while a page plays something, and stays where it is', async () => {
  run(HARVEST, 1);
  run(LANTERNS, 2);
  await show(ActEntranceView, { entrance: ENTRANCE, code: HARVEST });
  await seen();
  store.dispatchEvent(Told.BLOCkVIEW, true);
  expect(find('blockNode').active).toBe(true);
  const [free, other] = [find('btn_help'), find('gp_top')];
  store.dispatchEvent(Told.BLOCkVIEW, true, { free });
  const takes = (node: typeof free) => find('blockNode').touchRule?.(node.toWorld());
  expect([free, other].map(takes)).toEqual([false, true]);
  store.dispatchEvent(Told.BLOCkVIEW, false);
  expect(find('blockNode').active).toBe(false);
});

it('claims a task that is done, and says why another can’t be claimed', async () => {
  const claim = vi.spyOn(store, 'getCommonReward').mockReturnValue();
  run(HARVEST, 1, 1);
  await show(ActEntranceView, { entrance: ENTRANCE });
  await vi.waitFor(async () => expect((await seen())[1]).toBe(`task ${HARVEST}`), 5000);
  tap('btn_operate');
  expect(claim.mock.lastCall?.[0]).toEqual({ code: HARVEST, jsonArgs: `{"code":${HARVEST}}` });
  store.setData(HARVEST, { tasks: [] });
  await clock.advance(50);
  tap('btn_operate');
  expect(claim).toHaveBeenCalledTimes(1);
});

it('marks one icon: behind a tab that of its owner, also when the strip is built anew', async () => {
  const [PACKS, WEEKLY] = [ActivityType.TimeLimitGift, 8006];
  run(HARVEST, 1);
  run(PACKS, 2);
  run(LANTERNS, 3);
  const sell = () => {
    for (const code of [PACKS, WEEKLY]) {
      store.setInfo(code, { endDt: 4e9, typeCode: PACKS, config: [[1, 0, [[1, 1, 5]], 1, 0, '', 0]] });
      store.setData(code, { giftL: [] });
    }
  };
  sell();
  await ActView6.load();
  await show(ActEntranceView, { entrance: ENTRANCE, code: PACKS });
  await vi.waitFor(seen, 5000);
  const strip = find('list_topItems').getComponent(ScrollerListComponent) as ScrollerListComponent;
  const icons = () => Array.from(strip.dataProvider) as { index: number; isSelected: boolean }[];
  const marked = () => [
    (UIMgr.Ins.getView(ActEntranceView) as unknown as { curActCode: number }).curActCode,
    icons().flatMap(({ index, isSelected }) => (isSelected ? index : [])),
    find('tabBar_actview').active,
  ];
  find('tabBar_actview').getComponent(TabBarComponent)?.setIndex(1);
  expect(marked()).toEqual([WEEKLY, [PACKS], true]);
  store.dispatchEvent(Told.UPDATE_ENTR_VIEW);
  expect(marked()).toEqual([WEEKLY, [PACKS], true]);
  // On the next day others run, and the page stays.
  const openPage = vi.spyOn(ViewStackComponent.prototype, 'open');
  store.onUpdateData();
  store.setInfo(NOBODY, { endDt: 1 });
  sell();
  run(LANTERNS, 3);
  store.setData(NOBODY, {});
  expect(icons().map(({ index }) => index)).toEqual([PACKS, LANTERNS]);
  expect([marked(), openPage.mock.calls]).toEqual([[WEEKLY, [PACKS], true], []]);
  strip.dispatchEvent(ListEvent.ItemTapped, 1, icons()[1], strip.node);
  expect(marked()).toEqual([LANTERNS, [LANTERNS], false]);
});

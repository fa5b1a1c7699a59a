import { afterEach, beforeAll, expect, it, vi } from 'vitest';
import { GoodsCell } from '#component/ui/row/GoodsCell';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { UIMgr } from '#framework/view/UIMgr';
import { MultOptGroup } from '#framework/view/widget/MultOptGroup';
import { ActivityModule } from '#module/activity/ActivityModule';
import { marketDot } from '#module/activity/market';
import { BagModule } from '#module/bag/BagModule';
import { Actview88UseView } from '#module/exchange/views';
import {
  ActView348,
  ActView348ShopView,
  ActView348TalkView,
  Actview348TipsView,
} from '#module/maze_board/views';
import { NoticeType } from '#module/notice/NoticeType';
import { ActivityType, DoCommonOperationR_Activity_S2C } from '#proxy/proto/ActivityProto';
import { EntityType } from '#proxy/proto/CommonProto';
import { clock } from '#runtime/Clock';
import { Cell } from '#server/game/activities/maze_board/events';
import { readGame } from '#tables/check';
import { Item } from '#tables/game/codes';
import { main, preload } from '#tables/index';
import { find, openStage, show, tap, textOf } from '../common/view/stage';
import { FakeLine } from '../FakeLine';
import { loseAnswer } from '../loseAnswer';

const code = ActivityType.NewMagpie;
const store = ActivityModule.Ins;
let line: FakeLine;

beforeAll(() => {
  readGame(main, preload);
  openStage();
  store.onLoad();
});
afterEach(async () => {
  for (const [, , args] of line.sent) loseAnswer(args);
  UIMgr.Ins.closeAllViewAndPanel();
  await clock.advance(1000);
  vi.restoreAllMocks();
});

it('a question reopens until it is answered, and again if the new record still holds it', async () => {
  line = new FakeLine();
  type Panel = typeof ActView348TalkView | typeof Actview348TipsView;
  const waitForPanel = (view: Panel, why?: string) =>
    vi.waitFor(async () => {
      await clock.advance(100);
      expect(UIMgr.Ins.isOpen(view) && UIMgr.Ins.getView(view)?.isInit, why).toBe(true);
    });
  const ring = [Cell.Beehive, Cell.Chest, Cell.Chest].map((event, i) => [i + 1, event]);
  /** Puts the player on the cell with the question. */
  const arrive = () =>
    store.setData(code, { chapter: 1, layer: 3, grid: 1, curLayer: ring, nextLayer: ring, option: 0 });
  store.setInfo(code, {
    code,
    endDt: 4e9,
    config: JSON.stringify([0, 0, [[1, 10, [[3, Item.Apple, 0]]]], 0, []]),
  });
  arrive();
  await show(ActView348, { activityCode: code });
  await waitForPanel(ActView348TalkView);
  UIMgr.Ins.close(ActView348TalkView);
  tap('cell_1_4');
  await waitForPanel(ActView348TalkView, 'before the next step');
  tap('btn_1');
  line.receive(new DoCommonOperationR_Activity_S2C(), {}, line.sent.at(-1)?.[2] ?? []);
  await waitForPanel(Actview348TipsView);
  expect(UIMgr.Ins.isOpen(ActView348TalkView), 'the new record is on its way').toBe(false);
  UIMgr.Ins.close(Actview348TipsView);
  arrive();
  await waitForPanel(ActView348TalkView);
});

it('a question closes when a late answer shows that the player has replied already', async () => {
  line = new FakeLine();
  const isAsked = () => UIMgr.Ins.isOpen(ActView348TalkView);
  const ring = [[1, Cell.Beehive]];
  const data = { chapter: 1, layer: 3, grid: 1, curLayer: ring, nextLayer: ring, option: 0 };
  store.setInfo(code, { code, endDt: 4e9, config: JSON.stringify([0, 0, [], 0, []]) });
  store.setData(code, data);
  await show(ActView348, { activityCode: code });
  await vi.waitFor(async () => {
    await clock.advance(100);
    tap('btn_1');
  });
  UIMgr.Ins.close(ActView348, false);
  await show(ActView348, { activityCode: code });
  expect(isAsked()).toBe(true);
  store.setData(code, { ...data, option: 1 });
  expect(isAsked()).toBe(false);
});

it('without a connection, a player who taps the next cell is told so, and the figure stays', async () => {
  line = new FakeLine();
  const tell = vi.spyOn(SocketMgr.Ins.unknownResults, 'tellTapper');
  const price = [EntityType.EEntityTypeItem, Item.Apple, 1];
  store.setInfo(code, { code, endDt: 4e9, config: JSON.stringify([0, 0, [[1, 10, [price]]], 0, []]) });
  const ring = [1, 2, 3].map((key) => [key, Cell.Chest]);
  store.setData(code, { chapter: 1, layer: 3, grid: 1, curLayer: ring, nextLayer: ring, option: 0 });
  BagModule.Ins.updateItem({ code: Item.Apple, num: 9 });
  await show(ActView348, { activityCode: code });
  await clock.advance(500);
  tap('cell_1_4');
  expect([tell.mock.calls, find('passNode').active]).toEqual([[[true]], false]);
});

it('the red dot disappears with that of the free gift in its market', () => {
  line = new FakeLine();
  store.setInfo(code, { code, endDt: 4e9, config: JSON.stringify([0, 0, [], 0, []]) });
  let isFree = true;
  NoticeMgr.Ins.registerCB(marketDot(code), () => isFree, undefined);
  const isDotShown = () => NoticeMgr.Ins.isNoticeShow(NoticeType.makeActivityType(code));
  expect(isDotShown()).toBe(true);
  isFree = false;
  NoticeMgr.Ins.updateNotice(marketDot(code));
  expect(isDotShown()).toBe(false);
});

it('the shop sells one item at a time, shows how many are left, and waits for the result', async () => {
  line = new FakeLine();
  const good = [EntityType.EEntityTypeItem, Item.Apple, 1];
  store.setInfo(code, { code, endDt: 4e9, config: JSON.stringify([0, 0, [], 0, []]) });
  store.setData(code, { chapter: 1, shop: [['apple', [good], [good], 2, 5]] });
  BagModule.Ins.updateItem({ code: Item.Apple, num: 9 });
  await show(ActView348ShopView);
  await clock.advance(100);
  const goods = find('list').getComponent(ScrollerListComponent)?.getItemByIndex(0)?.getComponent(GoodsCell);
  goods?.data.onTap?.();
  await vi.waitFor(async () => {
    await clock.advance(100);
    expect(textOf('bulkLimit')).toBe('剩余兑换次数3');
  });
  expect(find('mult_opt_group').getComponent(MultOptGroup)?.max).toBe(1);
  tap('btn_buy');
  line.close();
  goods?.data.onTap?.();
  expect(UIMgr.Ins.isOpen(Actview88UseView), 'after a lost answer').toBe(false);
});

import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { UnlockLO } from '#config/table/guide';
import { GameHttp } from '#core/http/GameHttp';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { TimerManager } from '#core/utils/time/TimerManager';
import { failAll } from '#extension/socket/RequestWaiter';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { ActivityConfig, RegisterActConfig } from '#module/activity/ActivityConfig';
import { ActivityEntranceTabBarConfig } from '#module/activity/ActivityEntranceTabBarConfig';
import { ActivityModule } from '#module/activity/ActivityModule';
import { ActivityModuleEventType as ActivityEvent } from '#module/activity/ActivityModuleEventType';
import { addActivityButton } from '#module/activity/activityButtons';
import { confirmGroupGifts, hasNewGroupGift } from '#module/activity/duties/GroupBuyingSeen';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { BTN_ID, MainBtnConfig } from '#module/main/MainBtnConfig';
import { NoticeType } from '#module/notice/NoticeType';
import { RechargeMgr } from '#module/recharge/RechargeMgr';
import { RechargeModule } from '#module/recharge/RechargeModule';
import * as proto from '#proxy/proto/ActivityProto';
import { loginDays } from '#rules/activities/loginDays';
import { runeSwap } from '#rules/activities/runeSwap';
import { clock } from '#runtime/Clock';
import { fillTable } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

const store = ActivityModule.Ins;
const NOW = Date.UTC(2026, 0, 5, 4);
const now = () => TimerManager.getServerTime();
const later = NOW / 1000 + 3600;
const days = [[1, 1, [[1, 1, 50]]]];
let line: FakeLine;

const announce = (...codes: number[]) =>
  line.receive(new proto.GetActivityListR_Activity_S2C(), {
    activities: codes.map((code) => ({ code, endDt: later, config: JSON.stringify(days) })),
  });
const answer = (...infos: object[]) =>
  line.receive(new proto.GetCommonActivityInfoListR_Activity_S2C(), { infos });

beforeAll(() => {
  clock.takeOver(NOW);
  store.onLoad();
});
beforeEach(() => {
  line = new FakeLine();
  vi.spyOn(SDKMgr.Ins, 'isModuleBlock').mockReturnValue(false);
  store.onEnterGame();
});
afterEach(() => {
  store.onExitGame();
  vi.restoreAllMocks();
});

it('requests the data of all activities together, and refused ones singly', async () => {
  announce(68, 13, 5);
  expect(line.requests('GetCommonActivityInfoList').map(([, message]) => message)).toEqual([
    { codes: [68, 13, 5] },
  ]);
  answer({ code: 68, info: '{"curDay": 1}' }, { code: 13, err: 10001 }, { code: 5, info: 'no JSON' });
  await clock.advance(100);
  expect(store.getData(68)).toEqual({ curDay: 1 });
  expect(line.requests('GetCommonActivityInfo').map(([, message]) => message)).toEqual([{ code: 13 }]);
});

it('an activity whose rule reads only its configuration works without data of the player', () => {
  announce(338, 68);
  expect([store.read(338, runeSwap), store.read(68, loginDays)]).toEqual([expect.anything(), undefined]);
});

it('repeats a lost request, but not after the player has left the game', async () => {
  const lose = () => failAll(line.sent.at(-1)?.[2] ?? [], { reason: 'timeout' });
  lose();
  await clock.advance(3000);
  expect(line.requests('GetActivityList')).toHaveLength(2);
  lose();
  store.onExitGame();
  await clock.advance(9000);
  expect(line.requests('GetActivityList')).toHaveLength(2);
});

it('on a new day, activities and their data are unknown until they arrive anew, but screens keep the last ones', async () => {
  const [old, next] = [{ curDay: 1 }, { curDay: 2 }];
  const known = (code: number) => [store.getData(code), store.lastData(code)];
  const state = () => [store.onNewDayGettingData, known(68), known(14)];
  announce(68, 14);
  for (const code of [68, 14]) store.setData(code, old);
  const info = store.getInfo(68);
  store.onUpdateData();
  expect([store.getInfo(68), store.lastInfo(68)]).toEqual([undefined, info]);
  announce(68, 14);
  expect(state()).toEqual([true, [undefined, old], [undefined, old]]);
  const listener = vi.fn();
  store.addListener(ActivityEvent.DATA_UPDATE, listener);
  answer({ code: 68, info: JSON.stringify(next) }, { code: 14, err: 10001 });
  expect([listener.mock.lastCall?.[1], ...state()]).toEqual([
    [68, undefined],
    true,
    [next, next],
    [undefined, old],
  ]);
  await clock.advance(100);
  expect(state(), 'the server has no data for the second one').toEqual([
    false,
    [next, next],
    [undefined, undefined],
  ]);
  store.removeListener(ActivityEvent.DATA_UPDATE, listener);
});

it('an event that the server announces before its new list doesn’t remove the others until that arrives', () => {
  announce(68);
  answer({ code: 68, info: '{}' });
  store.onUpdateData();
  line.receive(new proto.ActivityBaseInfoP_Activity_S2C(), { activity: { code: 14, endDt: later } });
  answer({ code: 14, info: '{}' });
  expect([store.isOpen(68), store.isLoading(68)]).toEqual([true, true]);
  announce(68, 14);
  answer({ code: 68, info: '{}' }, { code: 14, info: '{}' });
  expect([store.isOpen(68), store.isLoading(68)]).toEqual([true, false]);
});

it('the last event is gone when the server’s new list is empty', () => {
  announce(68);
  answer({ code: 68, info: '{}' });
  store.onUpdateData();
  announce();
  expect([store.onNewDayGettingData, store.getInfo(68)]).toEqual([false, undefined]);
});

it('claims, sells and offers nothing by old data while new ones load', () => {
  const order = vi.spyOn(GameHttp, 'get').mockReturnValue(undefined as never);
  const load = () => {
    announce(68);
    answer({ code: 68, info: '{}' });
  };
  const claims = () => {
    store.getCommonReward({ code: 68 });
    return line.requests('GetCommonReward').length;
  };
  const orders = () => {
    RechargeMgr.Ins.purchase({ id: 1, price: 6 } as never, 2, '1', '', { activityType: 68 });
    return order.mock.calls.length;
  };
  load();
  store.onUpdateData();
  expect([store.mustWait(68), store.mayOpenByItself(68), claims(), orders()]).toEqual([true, false, 0, 0]);
  load();
  expect([store.mustWait(68), store.mayOpenByItself(68), claims(), orders()]).toEqual([false, true, 1, 1]);
  RechargeModule.Ins.purchaseInfo = undefined;
});

it('sends one claim for two taps, applies its reward once, and passes the reply to listeners', () => {
  const apply = vi.spyOn(EntityDataParser.Ins, 'handleClientRewardAndCost').mockReturnValue();
  const listener = vi.fn();
  store.addListener(ActivityEvent.ON_OPE_CB, listener);
  store.getCommonReward({ code: 68 });
  store.getCommonReward({ code: 68 });
  expect(line.requests('GetCommonReward'), 'a second tap asks for nothing').toHaveLength(1);
  const reply = new proto.GetCommonRewardR_Activity_S2C();
  line.receive(reply, {}, line.sent.at(-1)?.[2]);
  expect(apply.mock.calls.map(([, , isShown]) => isShown)).toEqual([false]);
  expect(listener.mock.lastCall?.[1]).toEqual([[{ code: 68, jsonArgs: undefined }], reply]);
  store.removeListener(ActivityEvent.ON_OPE_CB, listener);
});

it.each([
  ['all gifts of a sum', '{"id":0,"level":6}', '{"id":2}', 1],
  ['a single gift', '{"id":2}', '{"id":0,"level":6}', 1],
  ['a single gift', '{"id":2}', '{"id":3}', 2],
  ['all gifts', undefined, '{"day":1}', 1],
])(
  'while %s is being claimed, another claim is only sent if it can’t bring the same',
  (_, one, other, sent) => {
    const ends: unknown[] = [];
    store.getCommonReward({ code: 68, jsonArgs: one });
    store.getCommonReward({ code: 68, jsonArgs: other }, {}, (failure) => ends.push(failure?.reason));
    expect([line.requests('GetCommonReward').length, ends]).toEqual([sent, sent > 1 ? [] : ['unsent']]);
  },
);

it('takes an activity’s data from a reply only if the reply holds all of it', () => {
  store.setData(13, { curDay: 1, targeted: [] });
  const dataAfter = (info: string) => {
    line.receive(new proto.DoCommonOperationR_Activity_S2C(), { info }, [{ code: 13 }]);
    return store.getData(13);
  };
  const data = { curDay: 1, targeted: [1] };
  expect(dataAfter(JSON.stringify(data))).toEqual(data);
  for (const other of ['{"bingo":[]}', '{"targeted":[2]}', '7', 'no JSON', ''])
    expect(dataAfter(other), other).toEqual(data);
  store.onUpdateData();
  const next = { curDay: 2, targeted: [] };
  expect(dataAfter(JSON.stringify(next)), 'while all data load anew').toEqual(next);
});

it('an unlocked activity is open until its last second', () => {
  fillTable(UnlockLO, [{ id: 100068, condition: [1, 5] }]);
  const pass = vi.spyOn(UnlockMgr.Ins, 'checkPass').mockReturnValue({ allow: false } as never);
  const states: boolean[] = [];
  const recordState = () => states.push(store.isOpen(68));
  recordState();
  announce(68);
  recordState();
  pass.mockReturnValue({ allow: true } as never);
  store.onEnterGame();
  announce(68);
  recordState();
  store.setInfo(68, { endDt: now() });
  recordState();
  store.setInfo(68, { endDt: now() - 1 });
  recordState();
  expect(states).toEqual([false, false, true, true, false]);
});

it('shows a red dot for a reward to claim, also for an edition of the activity with its own code', () => {
  RegisterActConfig(68, { rule: loginDays });
  store.setInfo(9068, { typeCode: 68, endDt: later, config: days });
  const dot = NoticeType.makeActivityType(9068);
  store.setData(9068, { curDay: 1 });
  expect(NoticeMgr.Ins.isNoticeShow(dot)).toBe(true);
  store.setData(9068, { curDay: '1', targeted: '[1]' });
  expect(NoticeMgr.Ins.isNoticeShow(dot)).toBe(false);
  store.setData(9068, { curDay: 1 });
  expect(NoticeMgr.Ins.isNoticeShow(dot)).toBe(true);
});

it('an event’s red dot, button and time left stay while the activities load anew, and go if it has ended', () => {
  RegisterActConfig(68, { rule: loginDays });
  addActivityButton(BTN_ID.Activity68, 68, {});
  const shown = () => [
    NoticeMgr.Ins.isNoticeShow(NoticeType.makeActivityType(68)),
    MainBtnConfig.isShown(BTN_ID.Activity68),
    MainBtnConfig.BTN_CONFIG.get(BTN_ID.Activity68)?.timerFunc?.() !== undefined,
  ];
  announce(68);
  answer({ code: 68, info: '{"curDay": 1}' });
  expect(shown()).toEqual([true, true, true]);
  store.onUpdateData();
  expect(shown()).toEqual([true, true, true]);
  announce(14);
  expect(shown()).toEqual([true, true, true]);
  answer({ code: 14, info: '{}' });
  expect(shown()).toEqual([false, false, false]);
});

it('an icon shows the red dots of all its activities, and each tab that of its own', () => {
  const { TimeLimitGift: first } = proto.ActivityType;
  RegisterActConfig(first, { rule: loginDays });
  const [second] = ActivityEntranceTabBarConfig[first]?.codeIndex.slice(1) ?? [];
  store.setInfo(first, { endDt: later, config: days });
  store.setInfo(second, { typeCode: first, endDt: later, config: days });
  const dots = [NoticeType.makeActivityType(first), ...(ActivityEntranceTabBarConfig[first]?.notice ?? [])];
  const dotsFor = (mine: number, other: number) => {
    store.setData(first, { curDay: mine });
    store.setData(second, { curDay: other });
    return dots.map((dot) => NoticeMgr.Ins.isNoticeShow(dot));
  };
  expect(dotsFor(0, 1)).toEqual([true, false, true, false]);
  expect(dotsFor(1, 0)).toEqual([true, true, false, false]);
  expect(dotsFor(0, 0)).toEqual([false, false, false, false]);
});

it('shows the red dot for new group gifts again in each run, also when all unlock at once', () => {
  UserCacheMgr.Ins.login('7');
  const code = proto.ActivityType.GroupBuying;
  const isNew = (endDt: number, buyCount: number) => {
    const gifts = [100, 300].map((least, place) => [place + 2, 0, [], 1, least]);
    store.setInfo(code, { code, endDt, config: JSON.stringify([[], gifts]) });
    store.setData(code, { buyCount });
    return hasNewGroupGift(code);
  };
  expect([isNew(4e9, 50), isNew(4e9, 300)]).toEqual([false, true]);
  confirmGroupGifts(code);
  expect([isNew(4e9, 300), isNew(4.1e9, 0), isNew(4.1e9, 300)]).toEqual([false, false, true]);
});

it('opens an activity’s own screen, or its page in the entrance screen', () => {
  const open = vi.spyOn(UIMgr.Ins, 'open').mockReturnValue();
  const view = { name: 'SomeView' } as never;
  RegisterActConfig(70, { view });
  store.setInfo(70, { endDt: later });
  store.openViewByCode(70, { giftCode: 3 });
  expect(open).toHaveBeenLastCalledWith(view, expect.anything(), { activityCode: 70, giftCode: 3 });
  ActivityConfig.Ins.addActivityImg(70, { id: 70, inList: 1, entrance: 2 } as never);
  store.openViewByCode(70);
  const viewParams = { activityCode: 70 };
  expect(open.mock.lastCall?.[2]).toEqual({ entrance: 2, code: 70, viewParams });
});

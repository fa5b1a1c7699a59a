import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { UnlockLO } from '#config/table/guide';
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
import { ActivityModuleEventType as Told } from '#module/activity/ActivityModuleEventType';
import { confirmGroupGifts, hasNewGroupGift } from '#module/activity/duties/GroupBuyingSeen';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { NoticeType } from '#module/notice/NoticeType';
import * as proto from '#proxy/proto/ActivityProto';
import { loginDays } from '#rules/activities/loginDays';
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
const asked = (name: string) => line.sent.filter(([other]) => other === name);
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

it('asks for all data together, and by itself for what was refused', async () => {
  announce(68, 13, 5);
  expect(asked('GetCommonActivityInfoList').map(([, message]) => message)).toEqual([{ codes: [68, 13, 5] }]);
  answer({ code: 68, info: '{"curDay": 1}' }, { code: 13, err: 10001 }, { code: 5, info: 'no JSON' });
  await clock.advance(100);
  expect(store.getData(68)).toEqual({ curDay: 1 });
  expect(asked('GetCommonActivityInfo').map(([, message]) => message)).toEqual([{ code: 13 }]);
});

it('asks again for what was lost, but never for the last player', async () => {
  const lose = () => failAll(line.sent.at(-1)?.[2] ?? [], { reason: 'timeout' });
  lose();
  await clock.advance(3000);
  expect(asked('GetActivityList')).toHaveLength(2);
  lose();
  store.onExitGame();
  await clock.advance(9000);
  expect(asked('GetActivityList')).toHaveLength(2);
});

it('knows a new day from its last data, also when some never come', async () => {
  announce(68, 14);
  store.onUpdateData();
  expect([store.onNewDayGettingData, store.getInfo(68)]).toEqual([true, undefined]);
  announce(68, 14);
  answer({ code: 68, info: '{}' }, { code: 14, err: 10001 });
  await clock.advance(100);
  expect(store.onNewDayGettingData).toBe(false);
});

it('gives what a claim brings to the stores once, whoever watches', () => {
  const apply = vi.spyOn(EntityDataParser.Ins, 'handleClientRewardAndCost').mockReturnValue();
  const heard = vi.fn();
  store.addListener(Told.ON_OPE_CB, heard);
  store.getCommonReward({ code: 68 });
  store.getCommonReward({ code: 68 });
  expect(asked('GetCommonReward'), 'a second tap asks for nothing').toHaveLength(1);
  const reply = new proto.GetCommonRewardR_Activity_S2C();
  line.receive(reply, {}, line.sent.at(-1)?.[2]);
  expect(apply.mock.calls.map(([, , isShown]) => isShown)).toEqual([false]);
  expect(heard.mock.lastCall?.[1]).toEqual([[{ code: 68, jsonArgs: undefined }], reply]);
  store.removeListener(Told.ON_OPE_CB, heard);
});

it('keeps the data that an answer tells, but not what only tells of a turn', () => {
  store.setData(13, { curDay: 1, targeted: [] });
  const dataAfter = (info: string) => {
    line.receive(new proto.DoCommonOperationR_Activity_S2C(), { info }, [{ code: 13 }]);
    return store.getData(13);
  };
  const told = { curDay: 1, targeted: [1] };
  expect(dataAfter(JSON.stringify(told))).toEqual(told);
  for (const other of ['{"bingo":[]}', '{"targeted":[2]}', '7', 'no JSON', ''])
    expect(dataAfter(other), other).toEqual(told);
});

it('is open until its last second, while nothing blocks or locks it', () => {
  fillTable(UnlockLO, [{ id: 100068, condition: [1, 5] }]);
  const pass = vi.spyOn(UnlockMgr.Ins, 'checkPass').mockReturnValue({ allow: false } as never);
  const states: boolean[] = [];
  const note = () => states.push(store.isOpen(68));
  note();
  announce(68);
  note();
  pass.mockReturnValue({ allow: true } as never);
  store.onEnterGame();
  announce(68);
  note();
  store.setInfo(68, { endDt: now() });
  note();
  store.setInfo(68, { endDt: now() - 1 });
  note();
  expect(states).toEqual([false, false, true, true, false]);
});

it('lights the dot for what is ready, also of an edition under another code', () => {
  RegisterActConfig(68, { rule: loginDays });
  store.setInfo(9068, { typeCode: 68, endDt: later, config: days });
  const dot = NoticeType.makeActivityType(9068);
  store.setData(9068, { curDay: 1 });
  expect(NoticeMgr.Ins.isNoticeShow(dot)).toBe(true);
  store.setData(9068, { curDay: '1', targeted: '[1]' });
  expect(NoticeMgr.Ins.isNoticeShow(dot)).toBe(false);
  store.setData(9068, { curDay: 1 });
  expect(NoticeMgr.Ins.isNoticeShow(dot)).toBe(true);
  store.onUpdateData();
  expect(NoticeMgr.Ins.isNoticeShow(dot), 'nobody tells of what has ended').toBe(false);
});

it('lights an icon for all that stand behind it, and each tab for its own', () => {
  const { TimeLimitGift: first } = proto.ActivityType;
  RegisterActConfig(first, { rule: loginDays });
  const [second] = ActivityEntranceTabBarConfig[first]?.codeIndex.slice(1) ?? [];
  store.setInfo(first, { endDt: later, config: days });
  store.setInfo(second, { typeCode: first, endDt: later, config: days });
  const dots = [NoticeType.makeActivityType(first), ...(ActivityEntranceTabBarConfig[first]?.notice ?? [])];
  const lit = (mine: number, other: number) => {
    store.setData(first, { curDay: mine });
    store.setData(second, { curDay: other });
    return dots.map((dot) => NoticeMgr.Ins.isNoticeShow(dot));
  };
  expect(lit(0, 1)).toEqual([true, false, true, false]);
  expect(lit(1, 0)).toEqual([true, true, false, false]);
  expect(lit(0, 0)).toEqual([false, false, false, false]);
});

it('lights the dot for gifts of a group anew in each run, also when all are there at once', () => {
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

it('opens a screen alone, or in the window of its entrance', () => {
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

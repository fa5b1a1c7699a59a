import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { HeroTransformLO } from '#config/table/heroes';
import { MagicalLO } from '#config/table/magicals';
import { ADV_FUNTION_NAME } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { SDKMgrEvents } from '#core/sdk/SDKMgrEvents';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { TimerManager } from '#core/utils/time/TimerManager';
import { type RequestFailure, tellWaiters } from '#extension/socket/RequestWaiter';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { ListEvent } from '#framework/view/list/Cell';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonModule } from '#module/common/CommonModule';
import { CommonModuleEventType } from '#module/common/CommonModuleEventType';
import { CommonResetView, CommonRewardView, CommonTipsDialog, ItemDetailView } from '#module/common/views';
import { HeroModule } from '#module/hero/HeroModule';
import {
  HeroTransformModule,
  HeroTransformModuleEventType,
  talentsFor,
} from '#module/heroTransform/HeroTransformModule';
import type { Talents } from '#module/heroTransform/items/TalentRow';
import { HeroTransformSkillPanel } from '#module/heroTransform/views';
import { MagicalModule, MagicalModuleEventType } from '#module/magical/MagicalModule';
import { heroSubject } from '#module/toyTransform/heroSubject';
import { TransformMainView } from '#module/toyTransform/views';
import { Hero_GameDef_S2C, Magical_GameDef_S2C, SClientReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import {
  MagicalType,
  RollbackMagicalReformPreviewR_Magical_S2C,
  UpSectionReformMagicalR_Magical_S2C,
} from '#proxy/proto/MagicalProto';
import {
  GetTransformInfoR_TransformHero_S2C,
  StartTransformR_TransformHero_S2C,
  TransformInfo_TransformHero_S2C,
} from '#proxy/proto/TransformHeroProto';
import { heroAttributes } from '#rules/growth/heroAttributes';
import { topStar } from '#rules/growth/magicals';
import { offeringOf, reformLevelRow, reformSectionRow } from '#rules/growth/reforms';
import { MAX_ADS, transformGifts } from '#rules/growth/transforms';
import { clock } from '#runtime/Clock';
import { List } from '#runtime/List';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { find, openStage, show, tap, tapAt, textOf } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

let line: FakeLine;
let toasts: string[];
const endRequest = (name: string, isDone: boolean) =>
  tellWaiters(line.requests(name).at(-1)?.[2] ?? [], (waiter) =>
    isDone ? waiter.reply({}) : waiter.fail({ reason: 'refused', err: 1 }),
  );

beforeAll(() => {
  readGame(main, preload);
  openStage();
  MagicalModule.Ins.onLoad();
  HeroTransformModule.Ins.onLoad();
});
let player = 0;
beforeEach(() => {
  openStage();
  UserCacheMgr.Ins.login(`${++player}`);
  line = new FakeLine();
  toasts = [];
  vi.spyOn(PopMgr.Ins, 'show').mockImplementation((text) => void toasts.push(text));
  vi.spyOn(UnlockMgr.Ins, 'checkPass').mockReturnValue({ allow: true, isCurLevelUnlock: false, ext: {} });
  vi.spyOn(EntityDataLoader.Ins, 'checkEnough').mockReturnValue(true);
  HeroTransformModule.Ins.onEnterGame();
});
afterEach(() => {
  UIMgr.Ins.closeAllViewAndPanel();
  line.close();
  HeroTransformModule.Ins.hearing.end();
  HeroTransformModule.Ins.onExitGame();
  vi.restoreAllMocks();
});

it('advancing an artifact takes the required number of simple ones, and none that a hero wears', async () => {
  const code = MagicalLO.store.getValues().find((row) => reformLevelRow(row.code, 1))?.code ?? 0;
  const [[color, star, num]] = offeringOf(reformSectionRow(code, 1));
  const codeOf = (type: MagicalType) =>
    MagicalLO.store.getValues().find((row) => row.color === color && row.type === type)?.code ?? 0;
  const simpleCode = codeOf(MagicalType.Normal);
  const addOwned = (uuid: string, values: object) =>
    MagicalModule.Ins.addOrUpdateMagical(
      Object.assign(new Magical_GameDef_S2C(), { uuid, num: 1, ...values }),
    );
  addOwned('best', { code, starLevel: topStar(), reformLevel: reformSectionRow(code, 1)?.level });
  addOwned('worn', { code: simpleCode, starLevel: star, heroUuid: 'h' });
  addOwned('material', { code: codeOf(MagicalType.Exp), num: 9 });
  await show(TransformMainView);
  tap('btn_transform');
  expect([toasts, line.requests('UpSectionReformMagical').length]).toEqual([['材料不足'], 0]);
  for (let i = 0; i <= num; i++) addOwned(`spare${i}`, { code: simpleCode, starLevel: star });
  tap('btn_transform');
  tap('btn_transform');
  const uuidInfos = Array.from({ length: num }, (_, i) => ({ uuid: `spare${i}`, num: 1 }));
  expect(line.requests('UpSectionReformMagical').map(([, message]) => message)).toEqual([
    { uuid: 'best', uuidInfos },
  ]);
  const reply = new UpSectionReformMagicalR_Magical_S2C();
  reply.clientReward = new SClientReward_GameDef_S2C();
  reply.clientReward.magicals.add(Object.assign(new Magical_GameDef_S2C(), { code, uuid: 'back', num: 1 }));
  MagicalModule.Ins.dispatchEvent(MagicalModuleEventType.MagicalTransformUpSection, [reply, []]);
  expect(UIMgr.Ins.isOpen(CommonRewardView), 'the returned rewards show').toBe(true);
  MagicalModule.Ins.updateMagicalByList([], true);
});

it('the second half of a double tap on a level doesn’t consume other artifacts for the next section', async () => {
  const code = MagicalLO.store.getValues().find((row) => reformLevelRow(row.code, 1))?.code ?? 0;
  const section = reformSectionRow(code, 1);
  const [[color, starLevel, num]] = offeringOf(section);
  const simple = MagicalLO.store
    .getValues()
    .find((row) => row.color === color && row.type === MagicalType.Normal);
  const addOwned = (uuid: string, values: object) =>
    MagicalModule.Ins.addOrUpdateMagical(
      Object.assign(new Magical_GameDef_S2C(), { uuid, num: 1, ...values }),
    );
  const reach = (level: number) => addOwned('best', { code, starLevel: topStar(), reformLevel: level });
  const top = section?.level ?? 0;
  reach(top - 1);
  for (let i = 0; i < num; i++) addOwned(`spare${i}`, { code: simple?.code, starLevel });
  await show(TransformMainView);
  await clock.advance(500);
  const place = find('btn_transform').toWorld();
  const steps = [1, 1.2, 3].map((time) => {
    tapAt(place, time);
    reach(top);
    const sent = line.sent.splice(0).filter(([name]) => name.endsWith('ReformMagical'));
    for (const [, , args] of sent) tellWaiters(args, (waiter) => waiter.reply({}));
    return sent.map(([name]) => name).join();
  });
  expect(steps).toEqual(['UpGradeReformMagical', '', 'UpSectionReformMagical']);
  MagicalModule.Ins.updateMagicalByList([], true);
});

it('a quick tap on an artifact’s level counts before the answer to the last one, but takes no other step', async () => {
  const code = MagicalLO.store.getValues().find((row) => reformLevelRow(row.code, 1))?.code ?? 0;
  const top = reformSectionRow(code, 1)?.level ?? 0;
  const reach = (reformLevel: number) =>
    MagicalModule.Ins.addOrUpdateMagical(
      Object.assign(new Magical_GameDef_S2C(), {
        uuid: 'a',
        code,
        num: 1,
        starLevel: topStar(),
        reformLevel,
      }),
    );
  const steps = () => line.sent.filter(([name]) => name.endsWith('ReformMagical')).length;
  reach(top - 2);
  await show(TransformMainView);
  for (let taps = 0; taps < 3; taps++) tap('btn_transform');
  expect(steps()).toBe(1);
  reach(top - 1);
  endRequest('UpGradeReformMagical', true);
  expect(steps()).toBe(2);
  tap('btn_transform');
  reach(top);
  endRequest('UpGradeReformMagical', true);
  expect(steps()).toBe(2);
  MagicalModule.Ins.updateMagicalByList([], true);
});

it('a player without dust, who finds none in the bag, is shown where to get some', async () => {
  vi.mocked(EntityDataLoader.Ins.checkEnough).mockRestore();
  const code = MagicalLO.store.getValues().find((row) => reformLevelRow(row.code, 1))?.code ?? 0;
  MagicalModule.Ins.addOrUpdateMagical(
    Object.assign(new Magical_GameDef_S2C(), { uuid: 'a', code, num: 1, starLevel: topStar() }),
  );
  await show(TransformMainView);
  tap('btn_transform');
  await clock.advance(0);
  expect(UIMgr.Ins.isOpen(ItemDetailView)).toBe(true);
  MagicalModule.Ins.updateMagicalByList([], true);
});

it('offers to reset only the artifact whose refund it shows', async () => {
  const code = MagicalLO.store.getValues().find((row) => reformLevelRow(row.code, 1))?.code ?? 0;
  for (const uuid of ['a', 'b']) {
    const values = { uuid, code, num: 1, starLevel: topStar(), reformLevel: 1 };
    MagicalModule.Ins.addOrUpdateMagical(Object.assign(new Magical_GameDef_S2C(), values));
  }
  await show(TransformMainView);
  const things = find('things').getComponent(ScrollerListComponent);
  const choose = (place: number) =>
    things?.dispatchEvent(ListEvent.ItemTapped, place, things.dataProvider[place], things.node);
  const answer = () => {
    const [, , args] = line.requests('RollbackMagicalReformPreview')[0];
    const clientRewardPreview = { rewards: [{ type: 1, code: 1, num: 5 }] };
    line.receive(new RollbackMagicalReformPreviewR_Magical_S2C(), { clientRewardPreview }, args);
  };
  choose(0);
  const tell = vi.spyOn(SocketMgr.Ins.unknownResults, 'tellTapper');
  tap('btn_reset');
  expect(tell.mock.calls, 'without a connection').toEqual([[true]]);
  choose(1);
  answer();
  expect(UIMgr.Ins.isOpen(CommonResetView)).toBe(false);
  choose(0);
  answer();
  expect(UIMgr.Ins.isOpen(CommonResetView)).toBe(true);
  UIMgr.Ins.close(CommonResetView, false);
  answer();
  expect(UIMgr.Ins.isOpen(CommonResetView), 'answer to a second tap').toBe(false);
  tap('btn_reset');
  tap('btn_transform');
  answer();
  expect(UIMgr.Ins.isOpen(CommonResetView), 'improved meanwhile').toBe(false);
  MagicalModule.Ins.updateMagicalByList([], true);
});

it('transforms one hero at a time, and requests the state after a refusal', async () => {
  const { code = 0 } = HeroTransformLO.get(0) ?? {};
  for (const uuid of ['a', 'b']) {
    HeroModule.Ins.addHero(Object.assign(new Hero_GameDef_S2C(), { uuid, code, transformLevel: 1 }));
  }
  const dots = new Set<unknown>();
  vi.spyOn(NoticeMgr.Ins, 'addNoticeImg').mockImplementation((node) => void dots.add(node.name));
  vi.spyOn(NoticeMgr.Ins, 'removeNoticeImg').mockImplementation((node) => void dots.delete(node.name));
  await show(TransformMainView);
  find('tabbar').getComponent(TabBarComponent)?.setIndex(2);
  expect(dots).toContain('btn_transform');
  line.sent.length = 0;
  tap('btn_transform');
  endRequest('StartTransform', false);
  expect(line.sent.map(([name]) => name)).toContain('GetTransformInfo');
  const endDt = TimerManager.getServerTime() + 60;
  const info = Object.assign(new TransformInfo_TransformHero_S2C(), { uuid: 'a', endDt });
  line.receive(new StartTransformR_TransformHero_S2C(), { info });
  expect([find('waitGp').active, textOf('waitTimer')]).toEqual([true, '00:01:00']);
  expect(dots).not.toContain('btn_transform');
  tap('btn_transform');
  expect([toasts.splice(0), line.requests('FinishTransform').length]).toEqual([['还在变身中'], 0]);
  tap('btn_stop');
  await vi.waitFor(async () => {
    await clock.advance(50);
    expect(UIMgr.Ins.getView(CommonTipsDialog)?.isInit).toBe(true);
  });
  expect(line.requests('StopTransform'), 'before the player confirms').toEqual([]);
  tap('btn_confirm');
  expect(line.requests('StopTransform')).toHaveLength(1);
  endRequest('StopTransform', false);
  await clock.advance(61_000);
  tap('btn_transform');
  expect(line.requests('FinishTransform')).toHaveLength(1);
  HeroModule.Ins.removeHero('a');
  HeroModule.Ins.removeHero('b');
});

it('a talent isn’t requested if the answer to another choice arrives before the player confirms', async () => {
  const { code = 0 } = HeroTransformLO.get(0) ?? {};
  const hero = Object.assign(new Hero_GameDef_S2C(), { uuid: 'a', code, transformLevel: 6 });
  const [first, second] = talentsFor(hero);
  HeroModule.Ins.addHero(hero);
  const dialog = vi.spyOn(CommonModule.Ins, 'showCommonTip').mockImplementation(() => {});
  await show(HeroTransformSkillPanel, { heroUuid: 'a' });
  const rows = find('talents').getComponent(ScrollerListComponent)?.dataProvider as readonly Talents[];
  const choose = (talent: number) => rows.find(({ onChoose }) => onChoose)?.onChoose?.(talent);
  choose(first);
  dialog.mock.lastCall?.[0].onConfirm?.();
  choose(second);
  HeroModule.Ins.addHero(
    Object.assign(new Hero_GameDef_S2C(), hero, { transformBuffList: List.from([first]) }),
  );
  endRequest('ChooseTransformBuff', true);
  dialog.mock.lastCall?.[0].onConfirm?.();
  expect(line.requests('ChooseTransformBuff').map(([, message]) => message)).toEqual([
    { uuid: 'a', buff: first },
  ]);
  HeroModule.Ins.removeHero('a');
});

it('requests the running transformation as soon as the laboratory is known to be open', () => {
  HeroTransformModule.Ins.hearing.end();
  vi.mocked(UnlockMgr.Ins.checkPass).mockReturnValueOnce({ allow: false, isCurLevelUnlock: false, ext: {} });
  const { length } = line.requests('GetTransformInfo');
  HeroTransformModule.Ins.onEnterGame();
  expect(line.requests('GetTransformInfo')).toHaveLength(length);
  CommonModule.Ins.dispatchEvent(CommonModuleEventType.UnlockTypeUpdate);
  expect(line.requests('GetTransformInfo')).toHaveLength(length + 1);
});

it('tells the end of a transformation at its time, even if the game was in the background meanwhile', async () => {
  const told = vi.fn();
  HeroTransformModule.Ins.addListener(HeroTransformModuleEventType.InfoUpdate, told);
  const endDt = TimerManager.getServerTime() + 30;
  const info = Object.assign(new TransformInfo_TransformHero_S2C(), { uuid: 'a', endDt });
  line.receive(new StartTransformR_TransformHero_S2C(), { info });
  told.mockClear();
  clock.pauseFrames(true);
  await clock.advance(31_000);
  clock.pauseFrames(false);
  expect(told).toHaveBeenCalledOnce();
});

it('shows what a level adds, with the hero trained like the player’s best one', () => {
  const { code = 0 } = HeroTransformLO.get(0) ?? {};
  const addOwned = (uuid: string, sectionLevel: number) =>
    HeroModule.Ins.addHero(
      Object.assign(new Hero_GameDef_S2C(), { uuid, code, sectionLevel, transformLevel: 1 }),
    );
  addOwned('a', 0);
  addOwned('b', 9);
  const shown = heroSubject
    .treatmentOf('a')
    ?.attributes.map(({ type, value, nextValue }) => [type, value, nextValue]);
  const attributes = [0, 1, 2].map((level) =>
    heroAttributes({ code, level: 1, section: 9 }, transformGifts(code, level)),
  );
  const gain = (level: number, type: number) => attributes[level][type] - attributes[0][type];
  for (const [type = 0, value = 0, nextValue = 0] of shown ?? []) {
    expect(Math.abs(value - gain(1, type))).toBeLessThanOrEqual(1);
    expect(Math.abs(nextValue - gain(2, type))).toBeLessThanOrEqual(1);
  }
  expect(shown?.length).toBeGreaterThan(0);
  for (const uuid of ['a', 'b']) HeroModule.Ins.removeHero(uuid);
});

/** Tells the client which hero is being transformed; empty: none. */
function transform(uuid: string, adTimes = 0): void {
  const info = { uuid, adTimes, endDt: uuid ? TimerManager.getServerTime() + 600 : 0 };
  line.receive(new GetTransformInfoR_TransformHero_S2C(), { info });
}

it.each<[string, RequestFailure['reason'], adTimes: number, reports: number]>([
  ['was never sent', 'unsent', 0, 2],
  ['got lost with the connection', 'closed', 0, 2],
  ['was counted, although its answer got lost', 'closed', 1, 1],
  ['was counted too late', 'timeout', 1, 1],
])(
  'a watched advertisement whose report %s shortens the transformation once',
  (_what, reason, adTimes, reports) => {
    transform('h');
    SDKMgr.Ins.dispatchEvent(SDKMgrEvents.AdWatchDone, { ad_position: ADV_FUNTION_NAME.HeroTransformReward });
    tellWaiters(line.requests('ReduceTransformTimeByAD')[0][2], (waiter) =>
      waiter.fail({ reason } as RequestFailure),
    );
    HeroTransformModule.Ins.onUpdateData();
    for (const _ of [1, 2]) transform('h', adTimes);
    expect(line.requests('ReduceTransformTimeByAD')).toHaveLength(reports);
  },
);

it('the last advertisement of a day isn’t played twice while its report is lost', () => {
  vi.spyOn(SDKMgr.Ins, 'getPerformConfig').mockReturnValue(1);
  const playAds = vi.spyOn(SDKMgr.Ins.sdk, 'playAds').mockReturnValue();
  transform('h', MAX_ADS - 1);
  HeroTransformModule.Ins.watchAd();
  SDKMgr.Ins.dispatchEvent(SDKMgrEvents.AdWatchDone, playAds.mock.calls[0][0]);
  line.close();
  HeroTransformModule.Ins.watchAd();
  expect(playAds).toHaveBeenCalledTimes(1);
});

it('an advertisement that ends after the transformation shortens the next one', () => {
  transform('h');
  transform('');
  SDKMgr.Ins.dispatchEvent(SDKMgrEvents.AdWatchDone, { ad_position: ADV_FUNTION_NAME.HeroTransformReward });
  expect(line.requests('ReduceTransformTimeByAD')).toEqual([]);
  transform('h');
  expect(line.requests('ReduceTransformTimeByAD')).toHaveLength(1);
});

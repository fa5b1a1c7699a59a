import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { TimerManager } from '#core/utils/time/TimerManager';
import { ScrollView } from '#engine/ui/ScrollView';
import type { RequestWaiter } from '#extension/socket/RequestWaiter';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { FightModeMgr } from '#module/battle/FightModeMgr';
import { ChampionModule, ChampionModuleEventType } from '#module/champion/ChampionModule';
import { STOREY_HEIGHT, TOP_MARGIN, towerOf } from '#module/champion/towerPlan';
import { ChampionView } from '#module/champion/views';
import { CommonBuyTimesPanel, CommonRewardView } from '#module/common/views';
import { Protocol } from '#proxy/define/Protocol';
import {
  BuyChallengeCount_Champion_C2S,
  ChallengeInfo_Champion_S2C,
  ChampionAchievementR_Champion_S2C,
  ChampionInfo_Champion_S2C,
  ChampionR_Champion_S2C,
  TargetedInfo_Champion_S2C,
} from '#proxy/proto/ChampionProto';
import { SClientReward_GameDef_S2C, SReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { clock } from '#runtime/Clock';
import { List } from '#runtime/List';
import { readGame } from '#tables/check';
import { diamonds, Item, item } from '#tables/game/codes';
import { main, preload } from '#tables/index';
import { find, openStage, show, tap } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

const HOUR = 3600;
const { ShowNextTower } = ChampionModuleEventType;
const store = ChampionModule.Ins;
let line: FakeLine;

const record = (id: number, { count = 10, lRCD = 0, claimed = [] as number[] } = {}) =>
  Object.assign(new ChampionInfo_Champion_S2C(), {
    id,
    challengeInfo: Object.assign(new ChallengeInfo_Champion_S2C(), { count, lRCD }),
    targeted: List.from(
      claimed.map((floor) => Object.assign(new TargetedInfo_Champion_S2C(), { id: floor, num: 1 })),
    ),
  });
const receiveRecord = (info: ChampionInfo_Champion_S2C) =>
  line.receive(new ChampionR_Champion_S2C(), { info });

function reward(list: 'money' | 'items', [type, code, num]: readonly number[]): SClientReward_GameDef_S2C {
  const all = new SClientReward_GameDef_S2C();
  all[list].add(Object.assign(new SReward_GameDef_S2C(), { type, code, num }));
  return all;
}

beforeAll(() => {
  readGame(main, preload);
  openStage();
  FightModeMgr.Ins.onLoad();
  store.onLoad();
});
beforeEach(() => {
  openStage();
  line = new FakeLine();
  vi.spyOn(UnlockMgr.Ins, 'checkPass').mockReturnValue({ allow: true, isCurLevelUnlock: false, ext: {} });
  FightModeMgr.Ins.onEnterGame();
  store.onEnterGame();
});
afterEach(() => {
  line.close();
  UIMgr.Ins.closeAllViewAndPanel();
  store.hearing.end();
  store.onExitGame();
  FightModeMgr.Ins.hearing.end();
  FightModeMgr.Ins.onExitGame();
});

it('asks up to four times for an attempt that is due, and again after the record has changed', async () => {
  const now = TimerManager.getServerTime();
  receiveRecord(record(5, { count: 9, lRCD: now - HOUR + 3 }));
  line.sent.length = 0;
  await clock.advance(2000);
  expect(line.requests('Champion')).toHaveLength(0);
  await clock.advance(10_000);
  expect(line.requests('Champion')).toHaveLength(4);
  // One attempt is back, and the next one is overdue, too.
  receiveRecord(record(5, { count: 9, lRCD: now - HOUR + 4 }));
  await clock.advance(10_000);
  expect(line.requests('Champion')).toHaveLength(8);
  receiveRecord(record(5, { count: 10 }));
  await clock.advance(10_000);
  expect(line.requests('Champion')).toHaveLength(8);
});

it('loads the tries anew after a purchase of tries whose answer was lost', () => {
  const { module, cmd } = Protocol.infoOf(BuyChallengeCount_Champion_C2S);
  SocketMgr.Ins.unknownResults.add({ module, cmd, c2s: undefined, args: [] });
  line.sent.length = 0;
  FightModeMgr.Ins.onUpdateData();
  expect(line.requests('Champion')).toHaveLength(1);
});

it.each(['refused', 'timeout'] as const)(
  'a fight request that ends as %s unblocks the screen, and another can be sent',
  async (reason) => {
    receiveRecord(record(15));
    await show(ChampionView, undefined, UILayerType.FullScreen);
    store.challenge();
    store.challenge();
    expect(line.requests('ChampionBattle')).toHaveLength(1);
    expect(store.isBusy).toBe(true);
    const [, , [waiter]] = line.requests('ChampionBattle')[0];
    (waiter as RequestWaiter).fail(reason === 'refused' ? { reason, err: 1 } : { reason });
    expect([store.isBusy, find('blockNode').active]).toEqual([false, false]);
    store.challenge();
    expect(line.requests('ChampionBattle')).toHaveLength(2);
  },
);

it('after a fight whose answer was lost, the reload brings the floor that the player has reached', () => {
  receiveRecord(record(15));
  store.challenge();
  line.close();
  const before = line.requests('Champion').length;
  FightModeMgr.Ins.onUpdateData();
  expect(line.requests('Champion')).toHaveLength(before + 1);
});

it('the next tower shows after the chest: at once after toasts, else when the reward screen closes', async () => {
  const onNextTower = vi.fn();
  store.addListener(ShowNextTower, onNextTower);
  const open = (clientReward?: SClientReward_GameDef_S2C) => {
    receiveRecord(record(11));
    const info = record(11, { claimed: [10] });
    if (clientReward) line.receive(new ChampionAchievementR_Champion_S2C(), { info, clientReward });
    else receiveRecord(info);
  };
  open(reward('items', item(Item.Honey, 5)));
  expect(onNextTower).toHaveBeenCalledTimes(1);
  open();
  expect(onNextTower).toHaveBeenCalledTimes(2);
  open(reward('money', diamonds(50)));
  expect(onNextTower).toHaveBeenCalledTimes(2);
  await vi.waitFor(async () => {
    await clock.advance(100);
    expect(UIMgr.Ins.isOpenAndShowed(CommonRewardView)).toBe(true);
  });
  UIMgr.Ins.close(CommonRewardView);
  await clock.advance(500);
  expect(onNextTower).toHaveBeenCalledTimes(3);
  // The same record arrives again.
  receiveRecord(record(11, { claimed: [10] }));
  expect(onNextTower).toHaveBeenCalledTimes(3);
  store.removeListener(ShowNextTower, onNextTower);
});

it('a screen closed during the jump to the next tower reopens with the tower in place', async () => {
  receiveRecord(record(11));
  await show(ChampionView, undefined, UILayerType.FullScreen);
  receiveRecord(record(11, { claimed: [10] }));
  await clock.advance(1500);
  expect(find('sl_root').x).not.toBe(0);
  UIMgr.Ins.close(ChampionView, false);
  await clock.advance(3000);
  await show(ChampionView, undefined, UILayerType.FullScreen);
  const { first, last } = towerOf(11);
  const lowerEdge = TOP_MARGIN + STOREY_HEIGHT * (last - first + 2);
  expect([find('sl_root').x, find('blockNode').active, find('playerModel').y]).toEqual([
    0,
    false,
    24 - lowerEdge,
  ]);
});

it('keeps the floor above the buttons when the window gets lower', async () => {
  receiveRecord(record(5));
  await show(ChampionView, undefined, UILayerType.FullScreen);
  const list = find('towerContent');
  const lowerEdge = () => (list.getComponent(ScrollView)?.getScrollOffset().y ?? 0) + list.height;
  const before = lowerEdge();
  list.height -= 180;
  expect(lowerEdge()).toBe(before);
});

it.each([
  [1, 1, 10],
  [10, 1, 10],
  [11, 11, 20],
  [290, 281, 290],
])('floor %i belongs to the tower from %i to %i', (floor, first, last) => {
  expect(towerOf(floor)).toEqual({ first, last });
});

it('who has passed all floors isn’t offered tries any more', async () => {
  for (const [floor, isOffered] of [
    [280, true],
    [291, false],
  ] as const) {
    receiveRecord(record(floor, { count: 0, claimed: [290] }));
    await show(ChampionView, undefined, UILayerType.FullScreen);
    tap('btn_add');
    expect(UIMgr.Ins.isOpen(CommonBuyTimesPanel)).toBe(isOffered);
    UIMgr.Ins.closeAllViewAndPanel();
  }
});

it('before the chest is claimed, the button starts no fight and a notice takes the prizes’ place', async () => {
  receiveRecord(record(11));
  await show(ChampionView, undefined, UILayerType.FullScreen);
  tap('challengeBtn');
  expect(line.requests('ChampionBattle')).toHaveLength(0);
  expect([find('news').active, find('prize').active]).toEqual([true, false]);
});

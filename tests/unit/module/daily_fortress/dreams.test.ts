import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { DailyFortressChapterLO } from '#config/table/dungeons';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { WalletModule } from '#framework/service/WalletModule';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { CommonRewardView } from '#module/common/views';
import { DailyFortressModule } from '#module/daily_fortress/DailyFortressModule';
import { ladderOf } from '#module/daily_fortress/dreams';
import { checkCardHasPass } from '#module/daily_fortress/offerCard';
import { LostAnswers } from '#module/net/LostAnswers';
import { SweepR_DailyFortress_S2C } from '#proxy/proto/DailyFortressProto';
import { SClientReward_GameDef_S2C, SReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { GetLoginGameCommonInfoR_LoginGame_S2C } from '#proxy/proto/LoginGameProto';
import { clock } from '#runtime/Clock';
import { List } from '#runtime/List';
import { readGame } from '#tables/check';
import { gold, Item, item } from '#tables/game/codes';
import { main, preload } from '#tables/index';
import { openStage } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

const store = DailyFortressModule.Ins;
let line: FakeLine;

beforeAll(() => {
  readGame(main, preload);
  store.onLoad();
});
beforeEach(() => {
  openStage();
  line = new FakeLine();
  vi.spyOn(UnlockMgr.Ins, 'checkPass').mockReturnValue({ allow: true, isCurLevelUnlock: false, ext: {} });
  store.onEnterGame();
});
afterEach(() => {
  UIMgr.Ins.closeAllViewAndPanel();
  store.hearing.end();
  store.onExitGame();
});

const receiveSweep = (list: 'money' | 'items', [type, code, num]: readonly number[]) => {
  const clientReward = new SClientReward_GameDef_S2C();
  clientReward[list].add(Object.assign(new SReward_GameDef_S2C(), { type, code, num }));
  line.receive(new SweepR_DailyFortress_S2C(), { cTimes: 1, stageL: List.of(1001), clientReward });
};

it('shows the reward screens of sweeps one after the other, without a pause after mere toasts', async () => {
  const shown = vi.spyOn(EntityDataParser.Ins, 'handleClientRewardAndCost');
  const closeScreen = async () => {
    await vi.waitFor(async () => {
      await clock.advance(100);
      expect(UIMgr.Ins.isOpenAndShowed(CommonRewardView)).toBe(true);
    });
    UIMgr.Ins.close(CommonRewardView);
    await clock.advance(500);
  };
  const before = WalletModule.Ins.getCurrency(2);
  receiveSweep('money', gold(100));
  receiveSweep('items', item(Item.Honey, 5));
  receiveSweep('money', gold(30));
  receiveSweep('money', gold(7));
  expect(shown).toHaveBeenCalledTimes(1);
  await closeScreen();
  expect(shown).toHaveBeenCalledTimes(3);
  // Leaving the feature shows the remaining rewards at once.
  store.showAllRewards();
  expect(shown).toHaveBeenCalledTimes(4);
  await closeScreen();
  expect(WalletModule.Ins.getCurrency(2) - before).toBe(137);
});

it('counts rewards once that still wait for their screen when all data is loaded anew', async () => {
  const before = WalletModule.Ins.getCurrency(2);
  receiveSweep('money', gold(100));
  receiveSweep('money', gold(30));
  line.receive(new GetLoginGameCommonInfoR_LoginGame_S2C(), {});
  expect(WalletModule.Ins.getCurrency(2) - before).toBe(130);
  UIMgr.Ins.close(CommonRewardView);
  await clock.advance(500);
  expect(UIMgr.Ins.isOpen(CommonRewardView)).toBe(true);
  UIMgr.Ins.close(CommonRewardView);
  await clock.advance(500);
  expect(WalletModule.Ins.getCurrency(2) - before).toBe(130);
});

it('sends no second sweep until the rewards of the first are known', () => {
  vi.spyOn(PopMgr.Ins, 'show').mockReturnValue();
  line.receive(new SweepR_DailyFortress_S2C(), { cTimes: 3, stageL: List.of(1001) });
  const [{ code: openToday }] = store.openChapters;
  const sweeps = () => {
    store.sweep(openToday, 1001);
    return line.requests('Sweep').length;
  };
  expect([sweeps(), sweeps()]).toEqual([1, 1]);
  line.close();
  expect(sweeps()).toBe(1);
  LostAnswers.Ins.onReloaded();
  expect(sweeps()).toBe(2);
});

it.each([
  ['nothing passed, and too little progress in the adventure', [], 25, 'locked locked'],
  ['nothing passed', [], 26, 'next locked'],
  ['the first one passed', [1001], 41, 'passed next'],
  [
    'the first one passed, and too little progress in the adventure for the second',
    [1001],
    40,
    'passed locked',
  ],
  ['both passed before the adventure started over', [1001, 1002], 1, 'passed passed'],
])('the state of two stages with %s', (_, passed, section, states) => {
  const chapter = DailyFortressChapterLO.get(1) as DailyFortressChapterLO;
  const ladder = ladderOf(chapter, passed, section).slice(0, 2);
  const shown = ladder.map(({ isPass, unlock, recommend }) =>
    isPass ? 'passed' : recommend ? 'next' : unlock ? 'open' : 'locked',
  );
  expect(shown.join(' ')).toBe(states);
});

it('a card expires after its number of days', () => {
  const day = 86_400;
  const now = clock.now() / 1000;
  expect([now, now - 28 * day, now - 31 * day, 0].map((dt) => checkCardHasPass(30, dt))).toEqual([
    true,
    true,
    false,
    false,
  ]);
});

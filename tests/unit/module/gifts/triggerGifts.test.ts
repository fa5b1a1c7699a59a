import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { MomentMgr, MomentRank } from '#framework/view/MomentMgr';
import { UIEventType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { ActivityModule } from '#module/activity/ActivityModule';
import { TriggerGifts } from '#module/activity/duties/TriggerGifts';
import type { OpensByItself } from '#module/activity/OpensByItself';
import { CommonModule } from '#module/common/CommonModule';
import { OrderCommendType } from '#module/common/OrderCommands';
import { HangUpView, HangupBattleOfflineRewardView } from '#module/hangup/views';
import { clock } from '#runtime/Clock';
import '#module/gifts/index';

let gifts: TriggerGifts;
beforeEach(() => {
  clock.takeOver();
  UserCacheMgr.Ins.login('7');
  vi.spyOn(ActivityModule.Ins, 'isOpen').mockReturnValue(true);
  gifts = new TriggerGifts({ isFree: true, take: () => true } as OpensByItself);
  gifts.enter();
});
afterEach(() => {
  gifts.leave();
  vi.restoreAllMocks();
});

it('shows a gift after the reward screen that triggered it, but not after later ones', async () => {
  const open = vi.spyOn(ActivityModule.Ins, 'openViewByCode').mockReturnValue();
  const closeReward = () => CommonModule.Ins.callOrderCommend(OrderCommendType.OnRewardGet, 0);
  for (const gift of ['a', 'd']) {
    gifts.addLevels([gift]);
    closeReward();
    // Runs the commands behind the gift, whose mocked screen can't close by itself.
    UIMgr.Ins.dispatchEvent(UIEventType.Close, 'ActView90');
  }
  expect(open.mock.calls.map(([, params]) => params)).toEqual([{ uuid: 'a' }, { uuid: 'd' }]);
  gifts.addHeroes(['b']);
  await clock.advance(60_000);
  // The server repeats the same data.
  gifts.addHeroes(['b']);
  closeReward();
  expect(open).toHaveBeenCalledTimes(2);
});

it('otherwise shows a gift when the player is back on the adventure screen', () => {
  const show = vi.spyOn(MomentMgr.Ins, 'show').mockReturnValue();
  gifts.addLevels(['c']);
  gifts.callUp();
  expect(show.mock.calls.map(([, { over }]) => over)).toEqual([HangUpView]);
});

it('after an absence that brought a new level, a gift waits for the welcome', () => {
  const open = vi.spyOn(ActivityModule.Ins, 'openViewByCode').mockReturnValue();
  const announceLevel = () => CommonModule.Ins.callOrderCommend(OrderCommendType.OnRewardGet, 1, {}, true);
  MomentMgr.Ins.show(HangupBattleOfflineRewardView, { rank: MomentRank.Welcome, over: HangUpView });
  gifts.addLevels(['e']);
  announceLevel();
  expect([open.mock.calls.length, gifts.isWaiting]).toEqual([0, true]);
  MomentMgr.Ins.clear();
  announceLevel();
  expect(open).toHaveBeenCalledOnce();
});

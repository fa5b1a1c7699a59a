import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { SecondAchievementLevelLO } from '#config/table/tasks';
import { WalletModule } from '#framework/service/WalletModule';
import { UIEventType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { CommonRewardView } from '#module/common/views';
import { TaskModule } from '#module/task/TaskModule';
import { TaskModuleEventType } from '#module/task/TaskModuleEventType';
import { AchievementTaskView } from '#module/task/views';
import { SClientReward_GameDef_S2C, SReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { GetLoginGameCommonInfoR_LoginGame_S2C } from '#proxy/proto/LoginGameProto';
import { clock } from '#runtime/Clock';
import { List } from '#runtime/List';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { find, openStage, show, textOf } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

const range = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, i) => from + i);

let topLevel: number;
beforeAll(() => {
  readGame(main, preload);
  openStage();
  topLevel = SecondAchievementLevelLO.store.length;
});
beforeEach(() => {
  new FakeLine();
  TaskModule.Ins.onEnterGame();
});
afterEach(async () => {
  UIMgr.Ins.close(AchievementTaskView, false);
  await clock.advance(500);
  vi.restoreAllMocks();
});

const setLevel = (level: number, claimed: number[]) =>
  TaskModule.Ins.secAchInfo?.update({ level, exp: 5, levelTargeted: List.from(claimed) });

it('the chest disappears only after every level has been claimed, also at the top level', async () => {
  await show(AchievementTaskView);
  const chestState = () => [find('icon').active, find('level_reward_rp_img').active, textOf('grade_lb1')];
  setLevel(4, [1, 2, 3, 4]);
  expect(chestState()).toEqual([true, false, expect.stringContaining('还差')]);
  setLevel(topLevel, range(1, topLevel - 1));
  expect(chestState()).toEqual([true, true, '距离成就奖励领取还差0积分']);
  setLevel(topLevel, range(1, topLevel));
  expect(chestState()).toEqual([false, false, '成就奖励已全部领取！']);
});

it('rewards of levels show one after the other, and the rest at once when the page closes', async () => {
  const shown: unknown[] = [];
  let isShowing = true;
  vi.spyOn(EntityDataParser.Ins, 'handleClientRewardAndCost').mockImplementation((reward) => {
    shown.push(reward);
    isShowing = true;
  });
  await show(AchievementTaskView);
  vi.spyOn(UIMgr.Ins, 'isOpen').mockImplementation((view) => view === CommonRewardView && isShowing);
  const rewards = range(1, 3).map((num) => ({ num }) as unknown as SClientReward_GameDef_S2C);
  for (const reward of rewards)
    TaskModule.Ins.dispatchEvent(TaskModuleEventType.GetSecondAchievementLevelRewardRResponse, reward);
  expect(shown).toEqual([]);
  isShowing = false;
  UIMgr.Ins.dispatchEvent(UIEventType.Close, CommonRewardView.name);
  expect(shown).toEqual([[rewards[0]]]);
  UIMgr.Ins.getView(AchievementTaskView)?.hide();
  expect(shown).toEqual([[rewards[0]], rewards.slice(1)]);
});

it('rewards of levels that wait for their screen count once when all data is loaded anew', async () => {
  const line = new FakeLine();
  await show(AchievementTaskView);
  const before = WalletModule.Ins.getCurrency(2);
  for (const num of [100, 30]) {
    const reward = new SClientReward_GameDef_S2C();
    reward.money = List.of(Object.assign(new SReward_GameDef_S2C(), { type: 1, code: 2, num }));
    TaskModule.Ins.dispatchEvent(TaskModuleEventType.GetSecondAchievementLevelRewardRResponse, reward);
  }
  // The data that follow include these rewards.
  line.receive(new GetLoginGameCommonInfoR_LoginGame_S2C(), {});
  expect(WalletModule.Ins.getCurrency(2) - before).toBe(130);
  for (let i = 0; i < 2; i++) {
    UIMgr.Ins.close(CommonRewardView);
    await clock.advance(500);
  }
  expect(WalletModule.Ins.getCurrency(2) - before).toBe(130);
});

import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { GameMgr } from '#core/manager/GameMgr';
import { BasePanel } from '#framework/view/base/BasePanel';
import { MomentMgr, MomentRank } from '#framework/view/MomentMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { viewRef } from '#framework/view/viewRef';
import { TaskModule } from '#module/task/TaskModule';
import { TaskAchievePopInfoVo } from '#module/task/Vos/TaskAchievePopInfoVo';
import { TaskPopMsgView } from '#module/task/views';
import { clock } from '#runtime/Clock';
import { PoolMgr } from '#runtime/PoolMgr';
import { find, openStage, textOf } from '../common/view/stage';

/** Code and prefabs load in real time, while only `clock.advance` moves the game's. */
const POLLING = { timeout: 10_000, interval: 5 };

beforeEach(openStage);
afterEach(() => vi.restoreAllMocks());

const addMessage = (descStr: string) =>
  TaskModule.Ins.showPop(Object.assign(PoolMgr.impl(TaskAchievePopInfoVo), { descStr }));

class Victory extends BasePanel {
  override skinName = 'login/prefabs/view/login/loginEmptyView';
  override stays = 1;
}
class LevelUp extends Victory {}
/** Two screens that open one after the other, and close by themselves. */
const celebrations = [
  viewRef('Victory', async () => ({ Victory })),
  viewRef('LevelUp', async () => ({ LevelUp })),
];

/** Waits until the toast shows, and returns the screen that was open last. */
async function lastScreenBeforeToast(): Promise<string> {
  let last = '';
  await vi.waitFor(async () => {
    await clock.advance(50);
    last = UIMgr.Ins.place.front?.name ?? last;
    expect(find('toast').active).toBe(true);
  }, POLLING);
  await clock.advance(4000);
  return last;
}

it('waits until all celebrations are over, as the next one would hide the toast', async () => {
  const [victory, levelUp] = celebrations;
  // At least one of these delays lets the toast check its place between the two.
  for (const delay of [0, 100, 200]) {
    for (const view of celebrations) MomentMgr.Ins.show(view, { rank: MomentRank.Result });
    await vi.waitFor(async () => {
      await clock.advance(50);
      expect(UIMgr.Ins.isOpen(victory)).toBe(true);
    }, POLLING);
    await clock.advance(delay);
    addMessage('one');
    expect(await lastScreenBeforeToast()).toBe('LevelUp');
  }
  // The toast checks its place after the celebration was announced, but before it begins.
  addMessage('one');
  await clock.advance(200);
  MomentMgr.Ins.show(levelUp, { rank: MomentRank.LevelUp });
  expect(await lastScreenBeforeToast()).toBe('LevelUp');
});

it('combines waiting messages in one toast, and closes after the last one', async () => {
  for (const words of ['one', 'two', 'three']) addMessage(words);
  await vi.waitFor(async () => {
    await clock.advance(100);
    expect(find('toast').active).toBe(true);
  }, POLLING);
  expect([textOf('desc_lb'), textOf('more_lb')]).toEqual(['three', '+2']);
  addMessage('four');
  await clock.advance(4500);
  expect([find('toast').active, textOf('desc_lb'), textOf('more_lb')]).toEqual([true, 'four', '']);
  await clock.advance(3500);
  expect(UIMgr.Ins.isOpen(TaskPopMsgView)).toBe(false);
});

it('takes the toast away when the player logs out: a tap on it would open the tasks above the login', async () => {
  addMessage('one');
  await vi.waitFor(async () => {
    await clock.advance(100);
    expect(find('toast').active).toBe(true);
  }, POLLING);
  GameMgr.Ins.restart();
  expect(UIMgr.Ins.isOpen(TaskPopMsgView)).toBe(false);
});

import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { UIMgr } from '#framework/view/UIMgr';
import { TaskModule } from '#module/task/TaskModule';
import { TaskAchievePopInfoVo } from '#module/task/Vos/TaskAchievePopInfoVo';
import { TaskPopMsgView } from '#module/task/views';
import { clock } from '#runtime/Clock';
import { PoolMgr } from '#runtime/PoolMgr';
import { find, openStage, textOf } from '../common/view/stage';

beforeEach(openStage);
afterEach(() => vi.restoreAllMocks());

const addMessage = (descStr: string) =>
  TaskModule.Ins.showPop(Object.assign(PoolMgr.impl(TaskAchievePopInfoVo), { descStr }));

it('combines waiting messages in one toast, and closes after the last one', async () => {
  for (const words of ['one', 'two', 'three']) addMessage(words);
  await vi.waitFor(async () => {
    await clock.advance(100);
    expect(find('toast').active).toBe(true);
  }, 10_000);
  expect([textOf('desc_lb'), textOf('more_lb')]).toEqual(['three', '+2']);
  addMessage('four');
  await clock.advance(4500);
  expect([find('toast').active, textOf('desc_lb'), textOf('more_lb')]).toEqual([true, 'four', '']);
  await clock.advance(3500);
  expect(UIMgr.Ins.isOpen(TaskPopMsgView)).toBe(false);
});

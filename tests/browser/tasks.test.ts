import { afterAll, beforeAll, expect, it } from 'vitest';
import type { UIMgr } from '#framework/view/UIMgr';
import type { TaskModule } from '#module/task/TaskModule';
import { TaskSubType_Task_Enum as Deed } from '#proxy/proto/TaskProto';
import { own as adventureOf } from '#server/game/adventure/state';
import { setDeed } from '#server/game/deeds';
import { beforeLogin } from '#server/game/loginInfo';
import type { Player as ServerPlayer } from '#server/game/Player';
import { GameHost, PATIENCE } from './GameHost';
import type { Player } from './Player';

declare const game: { UIMgr: typeof UIMgr; TaskModule: typeof TaskModule };

let host: GameHost;
let player: Player;
let served: ServerPlayer;
beforeAll(async () => {
  host = await GameHost.start();
  beforeLogin((newcomer) => {
    served = newcomer;
    if (!adventureOf(newcomer).record)
      Object.assign(adventureOf(newcomer), { section: 8, record: 7, claimed: 7 });
  });
});
afterAll(() => host.close());

const score = () => player.run(() => Number(game.TaskModule.Ins.dailyTaskInfo?.exp ?? 0));
const boxes = () => player.run(() => game.TaskModule.Ins.dailyTaskInfo?.boxTargeted.length ?? 0);

/** Taps until it has worked: rewards and the adventure's bosses may lie over it. */
const until = (value: () => Promise<number>, wanted: number, path: string) =>
  expect
    .poll(
      async () => {
        if (await player.run(() => game.UIMgr.Ins.isOpen('CommonRewardView')))
          await player.page.mouse.click(360, 1240);
        else if ((await value()) !== wanted) await player.tap(path, 3000).catch(() => {});
        await player.page.waitForTimeout(300);
        return value();
      },
      { timeout: PATIENCE },
    )
    .toBe(wanted);

it('a done task is claimed, its points open a box, and a toast leads to the achievements', async () => {
  player = await host.enter();
  await player.tap('announcementPanel/btn_close', PATIENCE);
  await player.run(() => game.UIMgr.Ins.open('TaskView', 0));
  await until(score, 20, 'taskView/rowButton');
  await until(boxes, 1, 'taskView/ladderStep0');
  setDeed(served, Deed.HangUpSystemSection, 10);
  await player.tap('taskPopMsgView/toast');
  await player.find('taskView/cur_level_lb');
  await player.keep('tasks-achievements');
  expect(player.errors).toEqual([]);
  await player.leave();
});

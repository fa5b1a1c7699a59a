import { afterAll, beforeAll, expect, it } from 'vitest';
import type { Clock } from '#framework/runtime/Clock';
import type { UIMgr } from '#framework/view/UIMgr';
import type { HangUpModule } from '#module/hangup/HangUpModule';
import { type Footprint, footprintOf } from './footprint';
import { GameHost, PATIENCE } from './GameHost';
import type { Player } from './Player';

interface Stores {
  clock: Clock;
  UIMgr: typeof UIMgr;
  HangUpModule: typeof HangUpModule;
  setDrawing(isOn: boolean): void;
}
declare const game: Stores;

/** Pools may still meet a battle that needs more of something at once than any before. */
const SLACK = 1.05;

let host: GameHost;
let player: Player;

beforeAll(async () => {
  host = await GameHost.start();
  player = await host.enter();
  await player.tap('announcementPanel/btn_close', PATIENCE);
  await player.page.waitForFunction(() => game.HangUpModule.Ins.battleData.uuid);
  await player.run(() => {
    game.HangUpModule.Ins.autoTorch();
    game.setDrawing(false);
    game.clock.takeOver();
    // Browsers keep what has been written to the console.
    console.log = () => {};
  });
});
afterAll(() => host.close());

const play = (minutes: number) =>
  player.run(async (seconds) => {
    const { clock, UIMgr } = game;
    for (let second = 0; second < seconds; second++) {
      for (let step = 0; step < 10; step++) {
        await clock.advance(100);
        // Replies come from outside.
        await new Promise((resolve) => setTimeout(resolve));
      }
      // Nobody touches the screen for a long time.
      for (const name of ['PowerSaveDescView', 'PowerSavePanel']) UIMgr.Ins.close(name, false);
    }
  }, minutes * 60);

it('half an hour of the adventure leaves nothing behind', async () => {
  await play(8);
  const early = await footprintOf(player);
  await play(Number(process.env.MINUTES ?? 30));
  const late = await footprintOf(player);
  console.log({ early, late });
  for (const [name, before] of Object.entries(early)) {
    expect(late[name as keyof Footprint], name).toBeLessThanOrEqual(before * SLACK);
  }
  expect(player.errors).toEqual([]);
});

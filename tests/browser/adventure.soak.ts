import { afterAll, beforeAll, expect, it } from 'vitest';
import { HangUpLO } from '#config/table/hangUp';
import type { UIMgr } from '#framework/view/UIMgr';
import type { HangUpModule } from '#module/hangup/HangUpModule';
import type { Clock } from '#runtime/Clock';
import { adventureOf } from '#server/game/adventure/state';
import { atLogin } from '#server/game/loginInfo';
import type { Player as Role } from '#server/game/Player';
import { type Footprint, footprintOf } from './footprint';
import { GameHost, PATIENCE } from './GameHost';
import type { Player } from './Player';

interface Stores {
  clock: Clock;
  answers(): Promise<void>;
  UIMgr: typeof UIMgr;
  HangUpModule: typeof HangUpModule;
  setDrawing(isOn: boolean): void;
}
declare const game: Stores;

/** Strong enough for dozens of stages, each with other enemies. */
const LEVEL = 90;
/**
 * Pools may still meet a battle that needs more of something at once than any before. One node that each battle left
 * behind would be more than that.
 */
const SLACK = 1.05;

let host: GameHost;
let player: Player;

beforeAll(async () => {
  let role: Role | undefined;
  atLogin((who) => {
    role = who;
    return {};
  });
  host = await GameHost.start();
  player = await host.enter();
  await player.tap('announcementPanel/btn_close', PATIENCE);
  await player.page.waitForFunction(() => game.HangUpModule.Ins.battleData.uuid);
  if (!role) throw new Error('Nobody has come');
  const { heroes } = role.role.parts.Hero as { heroes: { level: number }[] };
  for (const hero of heroes) hero.level = LEVEL;
  // All entrances are there from the start: none is new when the nodes are counted again.
  adventureOf(role).record = HangUpLO.store.length;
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
        await game.answers();
      }
      // Nobody touches the screen for a long time.
      for (const name of ['PowerSaveDescView', 'PowerSavePanel']) UIMgr.Ins.close(name, false);
    }
  }, minutes * 60);

it('half an hour of the adventure leaves nothing behind', async () => {
  await play(20);
  const early = await footprintOf(player);
  await play(Number(process.env.MINUTES ?? 30));
  const late = await footprintOf(player);
  // It has been fought, not waited for.
  const stage = await player.run(() => game.HangUpModule.Ins.challengeInfo?.sectionId);
  expect(stage).toBeGreaterThan(20);
  console.log({ early, late });
  for (const [name, before] of Object.entries(early)) {
    // A toast or two may just be there.
    expect(late[name as keyof Footprint], name).toBeLessThanOrEqual(Math.max(before * SLACK, before + 2));
  }
});

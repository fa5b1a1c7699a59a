import { beforeAll, expect, it } from 'vitest';
import { HangUpLO } from '#config/table/hangUp';
import type { UIMgr } from '#framework/view/UIMgr';
import type { HangUpModule } from '#module/hangup/HangUpModule';
import type { Clock } from '#runtime/Clock';
import { adventureOf } from '#server/game/adventure/state';
import { type Footprint, footprintOf } from './footprint';
import { GameHost } from './GameHost';
import type { Player } from './Player';

interface Stores {
  clock: Clock;
  answers(): Promise<void>;
  UIMgr: typeof UIMgr;
  HangUpModule: typeof HangUpModule;
  setDrawing(isOn: boolean): void;
}
declare const game: Stores;

/** Level at which the heroes pass dozens of stages, each with other enemies. */
const LEVEL = 90;
/**
 * Factor by which counts may grow: object pools grow when a battle needs more at once than any before. A leak of one
 * node in each battle would exceed it.
 */
const MAX_GROWTH = 1.05;

const host = new GameHost();
let player: Player;

beforeAll(async () => {
  player = await host.join();
  await player.page.waitForFunction(() => game.HangUpModule.Ins.battleData.uuid);
  const { heroes } = host.serverPlayer.role.parts.Hero as { heroes: { level: number }[] };
  for (const hero of heroes) hero.level = LEVEL;
  // Unlocks all features now, so that no new buttons appear between the two counts.
  adventureOf(host.serverPlayer).record = HangUpLO.store.length;
  await player.run(() => {
    game.HangUpModule.Ins.autoTorch();
    game.setDrawing(false);
    game.clock.takeOver();
  });
});

const play = (minutes: number) =>
  player.run(async (seconds) => {
    const { clock, UIMgr } = game;
    for (let second = 0; second < seconds; second++) {
      for (let step = 0; step < 10; step++) {
        await clock.advance(100);
        await game.answers();
      }
      // Power saving starts when the screen isn't touched for a long time.
      for (const name of ['PowerSaveDescView', 'PowerSavePanel']) UIMgr.Ins.close(name, false);
    }
  }, minutes * 60);

it('half an hour of the adventure leaks no memory, nodes or listeners', async () => {
  await play(20);
  const early = await footprintOf(player);
  await play(Number(process.env.MINUTES ?? 30));
  const late = await footprintOf(player);
  // Proves that battles were fought in that time.
  const stage = await player.run(() => game.HangUpModule.Ins.challengeInfo?.sectionId);
  expect(stage).toBeGreaterThan(20);
  console.log({ early, late });
  for (const [name, before] of Object.entries(early)) {
    // One or two toasts may be visible.
    expect(late[name as keyof Footprint], name).toBeLessThanOrEqual(
      Math.max(before * MAX_GROWTH, before + 2),
    );
  }
});

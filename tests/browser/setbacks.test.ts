import { afterAll, beforeAll, expect, it } from 'vitest';
import type { Engine } from '#engine/Engine';
import type { HangUpModule } from '#module/hangup/HangUpModule';
import { adventureOf } from '#server/game/adventure/state';
import { give } from '#server/game/entities';
import { Item, item } from '#tables/game/codes';
import { GameHost, PATIENCE } from './GameHost';

declare const game: { engine: Engine; HangUpModule: typeof HangUpModule };

/** Far too strong for who has just begun. */
const STAGE = 16;
const TORCHES = 3;

let host: GameHost;
beforeAll(async () => {
  host = await GameHost.start();
});
afterAll(() => host.close());

it('who has lost hears what helps, and lights his first torch', async () => {
  const player = await host.join((newcomer) => {
    Object.assign(adventureOf(newcomer), { section: STAGE, record: STAGE - 1 });
    give(newcomer, [item(Item.Torch, TORCHES)]);
  });
  await player.run(() => {
    game.engine.speed = 8;
  });
  await player.page.waitForFunction(() => game.HangUpModule.Ins.setbacks.advice);
  await player.run(() => {
    game.engine.speed = 1;
  });
  await player.read('没打过？');
  await player.keep('setback-advice');
  await player.tap('adviceCard/adviceGo');
  // The first call costs nothing.
  await player.tap('gashaponMainView/btn_close', PATIENCE);
  await player.tap('hangupView/battle_torch_model');
  await player.tap('hangupTorchView/btnUse');
  await expect.poll(() => player.run(() => game.HangUpModule.Ins.torochEnableCode)).toBeGreaterThan(0);
  await player.tap('hangupTorchView/close_btn');
  await player.find('battle_torch_model/flame');
  await player.keep('setback-torch');
  await player.leave();
});

import { expect, it } from 'vitest';
import type { Engine } from '#engine/Engine';
import type { HangUpModule } from '#module/hangup/HangUpModule';
import { adventureOf } from '#server/game/adventure/state';
import { give } from '#server/game/entities';
import { Item, item } from '#tables/game/codes';
import { GameHost, TIMEOUT } from './GameHost';

declare const game: { engine: Engine; HangUpModule: typeof HangUpModule };

/** A stage whose enemies are far too strong for a new player, and which opens the chat. */
const STAGE = 23;
const TORCHES = 3;

const host = new GameHost();

it('after defeats the player gets advice, and can light a first torch', async () => {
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
  await player.waitForText('没打过？');
  await player.savePicture('setback-advice');
  // The advice doesn't cover the chat's latest line.
  await player.reach('hangupView/gp_chat/broadcast_msg');
  await player.tap('adviceCard/adviceGo');
  // The advice leads to the recruitment, where the first call is free.
  await player.tap('gashaponMainView/btn_close', TIMEOUT);
  await player.tap('hangupView/battle_torch_model');
  await player.tap('hangupTorchView/btnUse');
  await expect.poll(() => player.run(() => game.HangUpModule.Ins.torochEnableCode)).toBeGreaterThan(0);
  await player.tap('hangupTorchView/close_btn');
  await player.find('battle_torch_model/flame');
  await player.savePicture('setback-torch');
});

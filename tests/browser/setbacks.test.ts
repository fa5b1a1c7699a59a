import { expect, it } from 'vitest';
import type { Engine } from '#engine/Engine';
import type { Node } from '#engine/scene/Node';
import type { SetbackEvent } from '#module/hangup/advice/Setbacks';
import type { HangUpModule } from '#module/hangup/HangUpModule';
import { adventureOf } from '#server/game/adventure/state';
import { give } from '#server/game/entities';
import { Item, item } from '#tables/game/codes';
import { GameHost, PACE, TIMEOUT } from './GameHost';

declare const game: {
  engine: Engine;
  pace: number;
  find(path: string): Node | undefined;
  HangUpModule: typeof HangUpModule;
};

/** A stage whose enemies are far too strong for a new player, and which opens the chat. */
const STAGE = 23;
const TORCHES = 3;
const ADVICE: SetbackEvent.Advice = 1;

const host = new GameHost();

it('after defeats the player gets advice, and can light a first torch', async () => {
  const player = await host.join((newcomer) => {
    Object.assign(adventureOf(newcomer), { section: STAGE, record: STAGE - 1 });
    give(newcomer, [item(Item.Torch, TORCHES)]);
  });
  await player.run((advice) => {
    game.engine.speed = 8;
    // Otherwise the team could lose again before the test sees the advice, and get other advice.
    game.HangUpModule.Ins.setbacks.addListener(advice, () => {
      game.engine.speed = 1;
      game.pace = 1;
    });
  }, ADVICE);
  await player.page.waitForFunction(() => {
    const card = game.find('adviceCard');
    return card?.active && card.opacity === 255;
  });
  await player.setPace(0);
  await player.waitForText('打不过？');
  await player.savePicture('setback-advice');
  // The advice doesn't cover the chat's latest line.
  await player.reach('hangupView/gp_chat/broadcast_msg');
  await player.tap('adviceCard/adviceGo');
  await player.setPace(PACE);
  // The advice leads to the recruitment, where the first call is free.
  await player.tap('gashaponMainView/btn_close', TIMEOUT);
  await player.tap('hangupView/battle_torch_model');
  await player.tap('hangupTorchView/btnUse');
  await expect.poll(() => player.run(() => game.HangUpModule.Ins.torochEnableCode)).toBeGreaterThan(0);
  await player.tap('hangupTorchView/close_btn');
  await player.find('battle_torch_model/flame');
  await player.savePicture('setback-torch');
});

import { expect, it } from 'vitest';
import type { SocketMgr } from '#extension/socket/SocketMgr';
import type { UIMgr } from '#framework/view/UIMgr';
import type { BagModule } from '#module/bag/BagModule';
import type { ToyMakerModule } from '#module/toyMaker/ToyMakerModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { ProtocolId } from '#proxy/proto/protocol';
import type { ModuleMgr } from '#runtime/ModuleMgr';
import { give } from '#server/game/entities';
import { Item } from '#tables/game/codes';
import { GameHost } from './GameHost';

interface Stores {
  SocketMgr: typeof SocketMgr;
  UIMgr: typeof UIMgr;
  BagModule: typeof BagModule;
  ToyMakerModule: typeof ToyMakerModule;
  ModuleMgr: typeof ModuleMgr;
}
declare const game: Stores;

const host = new GameHost();

it('after a lost answer the player has what was paid for, and the screen stays open', async () => {
  const player = await host.join((newcomer) =>
    give(newcomer, [[EntityType.EEntityTypeItem, Item.ToyTicket, 3]]),
  );
  let reconnects = 0;
  player.page.on('websocket', () => reconnects++);
  await player.run(() => game.UIMgr.Ins.open('PlayerInfoPanel', 0));
  await player.run((toys) => game.ModuleMgr.Ins.loadStoresFor(toys), ProtocolId.ToyMaker);
  const state = () =>
    player.run((ticket) => {
      const { UIMgr, BagModule, ToyMakerModule } = game;
      const isThere = UIMgr.Ins.isOpenAndShowed('PlayerInfoPanel');
      return [BagModule.Ins.getItemNumByID(ticket), ToyMakerModule.Ins.made, isThere];
    }, Item.ToyTicket);
  await expect.poll(state).toEqual([3, 0, true]);
  // The panel sends requests of its own.
  await player.waitUntilStill();
  await host.actWithFault(player, 'drop', () => player.run(() => game.ToyMakerModule.Ins.make(1)));
  await expect.poll(state).toEqual([2, 1, true]);
  await expect.poll(() => reconnects).toBe(1);
  await player.waitForAnswers();
  // The next request needs no further reconnect.
  await player.run(() => game.ToyMakerModule.Ins.make(1));
  await expect.poll(async () => (await state())[1]).toBe(2);
  expect(reconnects).toBe(1);
  expect((await player.texts()).filter(({ text }) => /断线|网络连接/.test(text))).toEqual([]);
});

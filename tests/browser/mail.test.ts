import { afterAll, beforeAll, expect, it } from 'vitest';
import type { WalletModule } from '#framework/service/WalletModule';
import { UILayerType } from '#framework/view/UIEnums';
import type { MailModule } from '#module/mail/MailModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { entityKinds } from '#server/game/entities';
import { GameHost, PATIENCE } from './GameHost';
import { isGrown } from './openChat';
import type { Player } from './Player';

declare const game: {
  WalletModule: typeof WalletModule;
  MailModule: typeof MailModule;
  UIMgr: { Ins: { open(name: string, layer: number, data?: unknown): void } };
};

const DIAMOND = 1;

let host: GameHost;
beforeAll(async () => {
  host = await GameHost.start();
});
afterAll(() => host.close());

async function openBox(player: Player): Promise<void> {
  await player.tap('hangupView/btn_left_bottom', PATIENCE);
  await player.tap('hangupView/MAIL', PATIENCE);
  await player.find('mailMainPanel/mailItem', PATIENCE);
}
const goes = (player: Player, path: string) =>
  expect.poll(async () => (await player.see(path))?.shown ?? false, { timeout: PATIENCE }).toBe(false);
const letters = (player: Player) => player.run(() => game.MailModule.Ins.getMailList().length);

it('a letter is written, read, answered and deleted', async () => {
  const anna = await host.join(isGrown);
  const { name: annasName } = host.served.role;
  const bella = await host.join(isGrown);
  const bellasId = host.served.id;

  await anna.run(([id, layer]) => game.UIMgr.Ins.open('OtherPlayerInfoPanel', layer, { playerId: id }), [
    bellasId,
    UILayerType.View,
  ] as const);
  await anna.tap('otherPlayerInfoPanel/btn_chat', PATIENCE);
  await anna.tap('mailPrivateSendPanel/et_input', PATIENCE);
  await anna.page.keyboard.type('Come & see <b>this</b>!');
  await anna.tap('mailPrivateSendPanel/btn_send');
  await goes(anna, 'mailPrivateSendPanel');

  await expect.poll(() => letters(bella), { timeout: PATIENCE }).toBe(2);
  await openBox(bella);
  await bella.read('Come & see <b>this</b>!', PATIENCE);
  // The welcome with its gifts stands first.
  await bella.tapIn('mailMainPanel/list_item', ({ x, y }) => [x + 200, y + 8 + 154 + 70]);
  await bella.read(annasName, PATIENCE);
  await bella.tap('mailDetailPanel/btn_reply', PATIENCE);
  await bella.tap('mailPrivateSendPanel/et_input', PATIENCE);
  await bella.page.keyboard.type('On my way');
  await bella.tap('mailPrivateSendPanel/btn_send');
  await goes(bella, 'mailPrivateSendPanel');
  await bella.tap('mailDetailPanel/btn_close', PATIENCE);
  await goes(bella, 'mailDetailPanel');
  await expect.poll(() => letters(anna), { timeout: PATIENCE }).toBe(2);

  // Only what has been read goes.
  await bella.tap('mailMainPanel/btn_deleteAll', PATIENCE);
  await expect.poll(() => letters(bella), { timeout: PATIENCE }).toBe(1);
  await Promise.all([anna.leave(), bella.leave()]);
});

it('what a letter brings is there exactly once, also when the answer to its claim is lost', async () => {
  const player = await host.join(isGrown);
  const { served } = host;
  const shown = () => player.run((code) => game.WalletModule.Ins.getCurrency(code), DIAMOND);
  const held = () => entityKinds[EntityType.EEntityTypeMoney]?.count?.(served, DIAMOND) ?? 0;
  const before = await shown();
  expect(held()).toBe(before);
  await openBox(player);
  await player.tap('mailMainPanel/mailItem');
  await player.find('mailDetailPanel/btn_ope', PATIENCE);
  await player.keep('mail-detail');
  host.server.faults.plan('drop');
  await player.tap('mailDetailPanel/btn_ope');
  await expect.poll(held).toBe(before + 60);
  // Nothing has come back: the game asks how things stand.
  await expect.poll(shown, { timeout: PATIENCE }).toBe(before + 60);
  await expect
    .poll(() => player.run(() => game.MailModule.Ins.getMailList()[0]?.status), { timeout: PATIENCE })
    .not.toBe(0);
  await player.reload();
  await player.find('hangupView/playerName', PATIENCE);
  await expect.poll(shown, { timeout: PATIENCE }).toBe(before + 60);
  expect(held()).toBe(before + 60);
  await player.leave();
});

import { expect, it } from 'vitest';
import type { WalletModule } from '#framework/service/WalletModule';
import { UILayerType } from '#framework/view/UIEnums';
import type { MailModule } from '#module/mail/MailModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { entityKinds } from '#server/game/entities';
import { agree } from './agree';
import { GameHost, TIMEOUT } from './GameHost';
import { withProgress } from './openChat';
import type { Player } from './Player';

declare const game: {
  WalletModule: typeof WalletModule;
  MailModule: typeof MailModule;
  UIMgr: { Ins: { open(name: string, layer: number, data?: unknown): void } };
};

const DIAMOND = 1;

const host = new GameHost();

async function openBox(player: Player): Promise<void> {
  await player.tap('hangupView/btn_left_bottom', TIMEOUT);
  await player.tap('hangupView/MAIL', TIMEOUT);
  await player.find('mailMainPanel/mailItem', TIMEOUT);
}
const waitUntilHidden = (player: Player, path: string) =>
  expect.poll(async () => (await player.see(path))?.shown ?? false, { timeout: TIMEOUT }).toBe(false);
const letters = (player: Player) => player.run(() => game.MailModule.Ins.getMailList().length);

it('a letter is written, read, answered and deleted', async () => {
  const anna = await host.join(withProgress);
  const { name: annasName } = host.serverPlayer.role;
  const bella = await host.join(withProgress);
  const bellasId = host.serverPlayer.id;

  await anna.run(([id, layer]) => game.UIMgr.Ins.open('OtherPlayerInfoPanel', layer, { playerId: id }), [
    bellasId,
    UILayerType.View,
  ] as const);
  await anna.tap('otherPlayerInfoPanel/btn_chat', TIMEOUT);
  await anna.tap('mailPrivateSendPanel/et_input', TIMEOUT);
  await anna.page.keyboard.type('Come & see <b>this</b>!');
  await anna.tap('mailPrivateSendPanel/btn_send');
  await waitUntilHidden(anna, 'mailPrivateSendPanel');

  await expect.poll(() => letters(bella), { timeout: TIMEOUT }).toBe(2);
  await openBox(bella);
  await bella.waitForText('Come & see <b>this</b>!', TIMEOUT);
  // The welcome letter is listed first.
  await bella.tapIn('mailMainPanel/list_item', ({ x, y }) => [x + 200, y + 8 + 154 + 70]);
  await bella.waitForText(annasName, TIMEOUT);
  await bella.tap('mailDetailPanel/btn_reply', TIMEOUT);
  await bella.tap('mailPrivateSendPanel/et_input', TIMEOUT);
  await bella.page.keyboard.type('On my way');
  await bella.tap('mailPrivateSendPanel/btn_send');
  await waitUntilHidden(bella, 'mailPrivateSendPanel');
  await bella.tap('mailDetailPanel/btn_close', TIMEOUT);
  await waitUntilHidden(bella, 'mailDetailPanel');
  await expect.poll(() => letters(anna), { timeout: TIMEOUT }).toBe(2);

  // Deletes only the letters that were read.
  await bella.tap('mailMainPanel/btn_deleteAll', TIMEOUT);
  await expect.poll(() => letters(bella), { timeout: TIMEOUT }).toBe(1);
});

it('the gift of a letter arrives exactly once, also when the answer to its claim is lost', async () => {
  const player = await host.join(withProgress);
  const { serverPlayer } = host;
  const countOnClient = () => player.run((code) => game.WalletModule.Ins.getCurrency(code), DIAMOND);
  const countOnServer = () => entityKinds[EntityType.EEntityTypeMoney]?.count?.(serverPlayer, DIAMOND) ?? 0;
  const before = await agree(countOnClient, countOnServer);
  await openBox(player);
  await player.tap('mailMainPanel/mailItem');
  await player.find('mailDetailPanel/btn_ope', TIMEOUT);
  await player.savePicture('mail-detail');
  await host.actWithFault(player, 'drop', () => player.tap('mailDetailPanel/btn_ope'));
  await expect.poll(countOnServer).toBe(before + 60);
  // Without the answer, the client requests its data again.
  await expect.poll(countOnClient, { timeout: TIMEOUT }).toBe(before + 60);
  await expect
    .poll(() => player.run(() => game.MailModule.Ins.getMailList()[0]?.status), { timeout: TIMEOUT })
    .not.toBe(0);
  await player.reload();
  await player.find('hangupView/playerName', TIMEOUT);
  await expect.poll(countOnClient, { timeout: TIMEOUT }).toBe(before + 60);
  expect(countOnServer()).toBe(before + 60);
});

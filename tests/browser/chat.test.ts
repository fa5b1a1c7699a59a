import { expect, it } from 'vitest';
import type { Node } from '#engine/scene/Node';
import { UILayerType } from '#framework/view/UIEnums';
import type { ChatModule } from '#module/chat/ChatModule';
import type { TalkList } from '#module/chat/items/TalkList';
import { BroadcastType, ChatChannel } from '#proxy/proto/ChatProto';
import { announce, named, say, thing } from '#server/game/chat/talk';
import type { Player as ServerPlayer } from '#server/game/Player';
import { person } from '#server/game/people/index';
import { followLink as follow } from './followLink';
import { GameHost, TIMEOUT } from './GameHost';
import { openChat, withProgress } from './openChat';
import type { Player, SeenText } from './Player';

declare const game: {
  find(path: string): Node | undefined;
  look(node: Node): { x: number; y: number; width: number; height: number };
  ChatModule: typeof ChatModule;
  UIMgr: { Ins: { open(name: string, layer: number, data?: unknown): void } };
};

const { EChatChannelTypeWorld: World, EChatChannelTypePrivate: Private, SameServer } = ChatChannel;
const HERO = 41000303;

const host = new GameHost();

async function write(player: Player, field: string, button: string, words: string): Promise<void> {
  await player.tap(field, TIMEOUT);
  await player.page.keyboard.type(words);
  await player.tap(button);
}

it('two players chat in the world channel, with emojis, and follow the link of an announcement', async () => {
  const anna = await host.join(withProgress);
  const bella = await host.join(withProgress);
  const lucky = host.serverPlayer;
  const tellNews = () => announce(lucky, BroadcastType.HighGashaponFiveHero, [named(lucky), thing(HERO)]);
  tellNews();
  await anna.waitForText(lucky.role.name, TIMEOUT);
  await anna.savePicture('chat-home');
  for (const player of [anna, bella]) await openChat(player);

  await write(anna, 'chatView/input_edt', 'chatView/send_btn', 'hello <b>there</b> /001');
  await bella.waitForText('hello', TIMEOUT);
  const isLine = ({ name, text }: SeenText) => name === 'content_lb' && text.includes('hello');
  await expect.poll(async () => (await bella.texts()).some(isLine)).toBe(true);
  const line = (await bella.texts()).find(isLine);
  expect(line?.text).toContain('bq_icon_expression001"');
  expect(line?.text).not.toContain('<b>');
  await bella.tap('chatView/emoji_btn');
  await bella.tap('chatView/emojiItem');
  await write(bella, 'chatView/input_edt', 'chatView/send_btn', ' me too');
  await anna.waitForText('me too', TIMEOUT);

  tellNews();
  await follow(anna, lucky.role.name);
  await anna.find('otherPlayerInfoPanel', TIMEOUT);
  await anna.savePicture('chat-player');
});

it('two players chat in the channel of their server and in private', async () => {
  const anna = await host.join(withProgress);
  const annasId = host.serverPlayer.id;
  const bella = await host.join(withProgress);
  const { id: bellasId, name: bellasName } = host.serverPlayer.role;
  const open = (player: Player, targetType: ChatChannel, targetPlayerId = 0) =>
    player.run(([layer, data]) => game.UIMgr.Ins.open('ChatMainPanel', layer, data), [
      UILayerType.View,
      { targetType, targetPlayerId },
    ] as const);
  const talk = (player: Player, words: string) =>
    write(player, 'chatMainPanel/editBox_input', 'chatMainPanel/btn_send', words);
  const choose = (player: Player, channel: ChatChannel) =>
    player.run((channel) => {
      const bar = game.find('chatMainPanel/tabBar');
      for (const part of bar?.components ?? [])
        (part as { setIndex?(index: number): void }).setIndex?.(channel);
    }, channel);

  for (const player of [anna, bella]) {
    await open(player, World);
    await player.find('chatMainPanel/editBox_input', TIMEOUT);
    await choose(player, SameServer);
  }
  await talk(anna, 'who is here?');
  await bella.waitForText('who is here?', TIMEOUT);

  await open(anna, Private, bellasId);
  await talk(anna, 'just for you /002');
  await open(bella, Private, annasId);
  await bella.waitForText('just for you', TIMEOUT);
  await talk(bella, 'thanks');
  await anna.waitForText('thanks', TIMEOUT);
  await anna.waitForText(`正在与 ${bellasName} 对话`);
  await anna.savePicture('chat-private');
});

it('the list stays in place while a player scrolls back through 1,000 messages and new ones arrive', async () => {
  const reader = await host.join(withProgress);
  const { serverPlayer } = host;
  const speaker = person(serverPlayer.world, 7) as ServerPlayer;
  await openChat(reader);
  const state = () =>
    reader.run(async (world) => {
      // Rows are created with the next frame.
      for (let frames = 0; frames < 3; frames++) await new Promise(requestAnimationFrame);
      const list = game.find('chatView/chat_scr');
      const talk = list?.components.find((part) => 'isFollowing' in part) as TalkList;
      const { entries, rows } = talk as unknown as { entries: object[]; rows: Map<object, Node> };
      // The row nearest to the centre of the visible part.
      const box = game.look(list as Node);
      const middle = box.y + box.height / 2;
      const [first] = [...rows]
        .map(([entry, row]) => ({
          id: (entry as { info: { msgId: number } }).info.msgId,
          y: game.look(row).y,
        }))
        .sort((a, b) => Math.abs(a.y - middle) - Math.abs(b.y - middle));
      return {
        held: entries.length,
        total: game.ChatModule.Ins.GetMessageList(world)?.length ?? 0,
        ...first,
      };
    }, World);
  const placeOf = (id: number) =>
    reader.run((id) => {
      const list = game.find('chatView/chat_scr')?.components.find((part) => 'isFollowing' in part);
      const { rows } = list as unknown as { rows: Map<{ info: { msgId: number } }, Node> };
      const [, row] = [...rows].find(([{ info }]) => info.msgId === id) ?? [];
      return row && game.look(row).y;
    }, id);

  await expect.poll(async () => (await state()).held, { timeout: TIMEOUT }).toBeGreaterThan(20);
  let { held } = await state();
  for (let pulls = 0; held < 1000; pulls++) {
    const isByHand = pulls % 10 === 0;
    await reader.run(
      ([world, isByHand]) => {
        const list = game.find('chatView/chat_scr')?.components.find((part) => 'isFollowing' in part);
        (list as TalkList).view.scrollToTop();
        if (!isByHand) game.ChatModule.Ins.askOlder(world);
      },
      [World, isByHand] as const,
    );
    if (isByHand) await reader.drag('chatView/chat_scr', 0, 160, 4);
    say(speaker, World, `new ${held}`);
    const before = held;
    await expect.poll(async () => (await state()).held, { timeout: TIMEOUT }).toBeGreaterThan(before + 5);
    if (isByHand) await reader.waitUntilStill();
    const { id, y } = await state();
    say(speaker, World, `newer ${held}`);
    await expect.poll(async () => (await state()).held).toBeGreaterThan(before + 6);
    expect(await placeOf(id)).toBeCloseTo(y, 0);
    ({ held } = await state());
  }
  expect((await reader.see('chatView/new_msg_tip'))?.shown).toBe(true);
  await reader.savePicture('chat-thousand');
  await reader.tap('chatView/new_msg_tip');
  await reader.waitForText('newer', TIMEOUT);
});

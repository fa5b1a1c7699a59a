import { afterAll, beforeAll, expect, it } from 'vitest';
import type { Node } from '#engine/scene/Node';
import { UILayerType } from '#framework/view/UIEnums';
import type { ChatModule } from '#module/chat/ChatModule';
import type { TalkList } from '#module/chat/items/TalkList';
import { BroadcastType, ChatChannel } from '#proxy/proto/ChatProto';
import { announce, named, say, thing } from '#server/game/chat/talk';
import type { Player as ServerPlayer } from '#server/game/Player';
import { person } from '#server/game/people/index';
import { followLink as follow } from './followLink';
import { GameHost, PATIENCE } from './GameHost';
import { isGrown, openChat } from './openChat';
import type { Player, SeenText } from './Player';

declare const game: {
  find(path: string): Node | undefined;
  look(node: Node): { x: number; y: number; width: number; height: number };
  ChatModule: typeof ChatModule;
  UIMgr: { Ins: { open(name: string, layer: number, data?: unknown): void } };
};

const { EChatChannelTypeWorld: World, EChatChannelTypePrivate: Private, SameServer } = ChatChannel;
const HERO = 41000303;

let host: GameHost;
beforeAll(async () => {
  host = await GameHost.start();
});
afterAll(() => host.close());

async function write(player: Player, field: string, button: string, words: string): Promise<void> {
  await player.tap(field, PATIENCE);
  await player.page.keyboard.type(words);
  await player.tap(button);
}

it('two players talk in the world, with faces, and follow the link of an announcement', async () => {
  const anna = await host.join(isGrown);
  const bella = await host.join(isGrown);
  const lucky = host.served;
  const tellNews = () => announce(lucky, BroadcastType.HighGashaponFiveHero, [named(lucky), thing(HERO)]);
  tellNews();
  await anna.read(lucky.role.name, PATIENCE);
  await anna.keep('chat-home');
  for (const player of [anna, bella]) await openChat(player);

  await write(anna, 'chatView/input_edt', 'chatView/send_btn', 'hello <b>there</b> /001');
  await bella.read('hello', PATIENCE);
  const isLine = ({ name, text }: SeenText) => name === 'content_lb' && text.includes('hello');
  await expect.poll(async () => (await bella.texts()).some(isLine)).toBe(true);
  const line = (await bella.texts()).find(isLine);
  expect(line?.text).toContain('bq_icon_expression001"');
  expect(line?.text).not.toContain('<b>');
  await bella.tap('chatView/emoji_btn');
  await bella.tap('chatView/emojiItem');
  await write(bella, 'chatView/input_edt', 'chatView/send_btn', ' me too');
  await anna.read('me too', PATIENCE);

  tellNews();
  await follow(anna, lucky.role.name);
  await anna.find('otherPlayerInfoPanel', PATIENCE);
  await anna.keep('chat-player');
  await Promise.all([anna.leave(), bella.leave()]);
});

it('two players talk on their server and in private', async () => {
  const anna = await host.join(isGrown);
  const annasId = host.served.id;
  const bella = await host.join(isGrown);
  const { id: bellasId, name: bellasName } = host.served.role;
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
    await player.find('chatMainPanel/editBox_input', PATIENCE);
    await choose(player, SameServer);
  }
  await talk(anna, 'who is here?');
  await bella.read('who is here?', PATIENCE);

  await open(anna, Private, bellasId);
  await talk(anna, 'just for you /002');
  await open(bella, Private, annasId);
  await bella.read('just for you', PATIENCE);
  await talk(bella, 'thanks');
  await anna.read('thanks', PATIENCE);
  await anna.read(`正在与 ${bellasName} 对话`);
  await anna.keep('chat-private');
  await Promise.all([anna.leave(), bella.leave()]);
});

it('reads back through 1,000 messages while new ones arrive, and nothing jumps', async () => {
  const reader = await host.join(isGrown);
  const { served } = host;
  const speaker = person(served.world, 7) as ServerPlayer;
  await openChat(reader);
  const state = () =>
    reader.run(async (world) => {
      // Rows are drawn with the next picture.
      for (let frames = 0; frames < 3; frames++) await new Promise(requestAnimationFrame);
      const list = game.find('chatView/chat_scr');
      const talk = list?.components.find((part) => 'isFollowing' in part) as TalkList;
      const { entries, rows } = talk as unknown as { entries: object[]; rows: Map<object, Node> };
      // Whoever stands in the middle of what shows.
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

  await expect.poll(async () => (await state()).held, { timeout: PATIENCE }).toBeGreaterThan(20);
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
    await expect.poll(async () => (await state()).held, { timeout: PATIENCE }).toBeGreaterThan(before + 5);
    if (isByHand) await reader.rest();
    const { id, y } = await state();
    say(speaker, World, `newer ${held}`);
    await expect.poll(async () => (await state()).held).toBeGreaterThan(before + 6);
    expect(await placeOf(id)).toBeCloseTo(y, 0);
    ({ held } = await state());
  }
  expect((await reader.see('chatView/new_msg_tip'))?.shown).toBe(true);
  await reader.keep('chat-thousand');
  await reader.tap('chatView/new_msg_tip');
  await reader.read('newer', PATIENCE);
  await reader.leave();
});

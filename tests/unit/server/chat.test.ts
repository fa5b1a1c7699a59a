import { beforeAll, beforeEach, expect, it } from 'vitest';
import { BroadcastType, ChatChannel, NewMessageP_Chat_S2C } from '#proxy/proto/ChatProto';
import { clock } from '#runtime/Clock';
import { announce, named } from '#server/game/chat/talk';
import { addToCards, peopleOn } from '#server/game/people/index';
import { shared } from '#server/game/world/index';
import chat from '#server/modules/Chat';
import loginGame from '#server/modules/LoginGame';
import { startTestWorld, type TestPlayer, type TestWorld } from './testWorld';

const {
  EChatChannelTypeWorld: World,
  EChatChannelTypeGuild: Guild,
  EChatChannelTypePrivate: Private,
} = ChatChannel;
/** Guild ids by player id. */
const guilds = new Map<number, number>();

let testWorld: TestWorld;
let anna: TestPlayer;
let bella: TestPlayer;

beforeAll(() => {
  addToCards(({ role }) => (guilds.has(role.id) ? { guild: { id: guilds.get(role.id) } } : {}));
});
beforeEach(async () => {
  testWorld = await startTestWorld();
  [anna, bella] = [await testWorld.join('anna'), await testWorld.join('bella', 2)];
  guilds.clear();
});

const said = (who: TestPlayer) =>
  who.pushes.flatMap((push) => (push instanceof NewMessageP_Chat_S2C && push.message ? [push.message] : []));
const heard = (who: TestPlayer, by?: TestPlayer) =>
  said(who)
    .filter(({ fromPlayer }) => !by || fromPlayer?.playerId === by.id)
    .map(({ content }) => content);
const send = (who: TestPlayer, channelType: ChatChannel, content: string, playerId = 0) =>
  who.ask(chat, 'SendMessage', { channelType, content, playerId, params: '[[1,"x",1,2]]' });
const page = async (who: TestPlayer, channelType: ChatChannel, msgId = 0) => [
  ...(await who.ask(chat, 'GetChatList', { channelType, msgId })).messageList,
];

it('a message reaches all players of its channel at once, without links that its sender has made up', async () => {
  const carl = await testWorld.join('carl');
  guilds.set(anna.id, 5).set(carl.id, 5);
  await send(anna, World, 'to all');
  await send(anna, ChatChannel.SameServer, 'to the server');
  await send(anna, Guild, 'to the guild');
  await send(anna, Private, 'to bella', bella.id);
  expect(heard(anna)).toEqual(['to all', 'to the server', 'to the guild', 'to bella']);
  expect(heard(carl)).toEqual(['to all', 'to the server', 'to the guild']);
  expect(heard(bella)).toEqual(['to all', 'to bella']);
  expect(said(carl)[0]).toMatchObject({ params: '', broadcastId: 0, fromPlayer: { serverId: 1 } });
  expect((await page(carl, Guild)).map(({ content }) => content)).toEqual(['to the guild']);
  expect(await page(bella, Guild)).toEqual([]);
});

it.each<[string, ChatChannel, string, (() => number)?]>([
  ['an empty message', World, '  '],
  ['a message that is too long', World, 'x'.repeat(37)],
  ['a message to a guild from a player without one', Guild, 'hello?'],
  ['a message to oneself', Private, 'hello me', () => anna.id],
  ['a message to an unknown player', Private, 'hello?', () => 99_999],
])('refuses %s', async (_what, channel, content, to) => {
  await expect(send(anna, channel, content, to?.())).rejects.toThrow();
  expect(heard(anna)).toEqual([]);
});

it('can be read back page by page, without a gap and nothing twice', async () => {
  for (let i = 0; i < 70; i++) {
    await send(anna, World, `line ${i}`);
    if (i % 7 === 0) await clock.advance(1000);
  }
  let lines = await page(bella, World);
  for (let pages = 0; pages < 5; pages++) lines = [...(await page(bella, World, lines[0].msgId)), ...lines];
  const ids = lines.map(({ msgId }) => msgId);
  expect(lines.length).toBe(180);
  expect(ids).toEqual([...new Set(ids)].sort((a, b) => a - b));
  const annasLines = lines.filter(({ fromPlayer }) => fromPlayer?.playerId === anna.id);
  expect(annasLines.map(({ content }) => content)).toEqual(Array.from({ length: 70 }, (_, i) => `line ${i}`));
});

it('neighbours speak now and then, and answer; both players hear the same', async () => {
  await clock.advance(1000);
  for (const who of [anna, bella]) await who.ask(loginGame, 'Ping');
  for (const who of [anna, bella]) who.pushes.length = 0;
  for (let i = 0; i < 10; i++) await send(anna, World, 'hello');
  for (let i = 0; i < 20; i++) {
    await clock.advance(15_000);
    for (const who of [anna, bella]) await who.ask(loginGame, 'Ping');
  }
  const others = (who: TestPlayer) => said(who).filter(({ fromPlayer }) => fromPlayer?.playerId !== anna.id);
  expect(others(anna)).toEqual(others(bella));
  // Neighbours speak every 90 seconds, and answer two of three messages.
  expect(others(anna).length).toBeGreaterThan(5);
  expect(others(anna).length).toBeLessThan(16);
  const ids = said(anna).map(({ msgId }) => msgId);
  expect(new Set(ids).size).toBe(ids.length);
  // A player who logs in now reads the same lines.
  const read = await page(await testWorld.join('carl'), World);
  expect(read.slice(-5).map(({ msgId }) => msgId)).toEqual([...ids].sort((a, b) => a - b).slice(-5));
});

it('a neighbour who is away answers private messages once, after coming back', async () => {
  const away = peopleOn(anna.player).find((who) => who.role.id <= 1000 && !who.isOnline)?.role.id ?? 0;
  for (const words of ['hello', 'are you there?']) await send(anna, Private, words, away);
  const answers = async () =>
    (await page(anna, Private)).filter(({ fromPlayer }) => fromPlayer?.playerId === away);
  expect(await answers()).toHaveLength(0);
  await clock.advance(86_400_000);
  expect(await answers()).toHaveLength(1);
});

it('news about a player reach everybody, with a link to that player', () => {
  announce(anna.player, BroadcastType.HighGashaponFiveHero, [named(anna.player), ['', 7]]);
  expect(said(bella)[0]).toMatchObject({
    broadcastId: BroadcastType.HighGashaponFiveHero,
    fromPlayer: undefined,
    params: JSON.stringify([
      [anna.player.role.name, anna.id],
      ['', 7],
    ]),
  });
});

it('each private talk has its own limit, and lines from the old common list move to their talks', async () => {
  const [carl, dora] = [await testWorld.join('carl'), await testWorld.join('dora')];
  const line = (id: number, from: TestPlayer, to: TestPlayer, content: string) => {
    return { id, dt: testWorld.world.now, from: from.id, to: to.id, content };
  };
  const rooms = shared('Chat', () => ({ rooms: {} as Record<string, object[]> }));
  rooms({ world: testWorld.world, server: undefined }).rooms.private = [
    line(1, anna, bella, 'long ago'),
    line(2, carl, dora, 'not for them'),
    // A line for a missing account stays, as the account may come back.
    { ...line(3, anna, bella, 'kept'), to: 999_999 },
  ];
  await send(bella, Private, 'hi', anna.id);
  for (let i = 0; i < 250; i++) await send(carl, Private, `${i}`, dora.id);
  await clock.advance(1000);
  await send(dora, Private, 'psst', anna.id);
  for (const [who, words] of [
    [anna, ['long ago', 'hi', 'psst']],
    [bella, ['long ago', 'hi']],
  ] as const) {
    expect((await page(who, Private)).map(({ content }) => content)).toEqual(words);
  }
  expect(rooms({ world: testWorld.world, server: undefined }).rooms.private).toMatchObject([
    { content: 'kept' },
  ]);
});

it('lists private talks; one that was removed comes back with its next message', async () => {
  const partners = async () => [
    ...(await anna.ask(chat, 'GetChatList', { channelType: Private })).chatList.map(
      ({ playerId }) => playerId,
    ),
  ];
  await send(bella, Private, 'hi', anna.id);
  expect(await partners()).toEqual([bella.id]);
  await clock.advance(1000);
  const { chatList } = await anna.ask(chat, 'RemoveChatList', { tPlayerId: bella.id });
  expect(chatList.length).toBe(0);
  await clock.advance(1000);
  await send(bella, Private, 'still there?', anna.id);
  expect(await partners()).toEqual([bella.id]);
});

import { beforeEach, expect, it, vi } from 'vitest';
import { EntityType } from '#proxy/proto/CommonProto';
import { AutoDelMailP_Mail_S2C, MailStatus, MailType, NewMailP_Mail_S2C } from '#proxy/proto/MailProto';
import { clock } from '#runtime/Clock';
import { LAST_NEIGHBOUR } from '#server/accounts/Accounts';
import { ErrorCode } from '#server/ErrorCode';
import { sendMail, shared } from '#server/game/world/index';
import loginGame from '#server/modules/LoginGame';
import mail from '#server/modules/Mail';
import playerInfo from '#server/modules/PlayerInfo';
import { startTestWorld, type TestPlayer, type TestWorld } from './testWorld';

const HOUR = 3600;

let testWorld: TestWorld;
let anna: TestPlayer;
let bella: TestPlayer;

beforeEach(async () => {
  testWorld = await startTestWorld();
  [anna, bella] = [await testWorld.join('anna'), await testWorld.join('bella')];
});

const list = async (who = anna) => [...(await who.ask(mail, 'GetMailList')).mailList];
const diamonds = async () => (await anna.ask(playerInfo, 'GetPlayerMoney')).playerMoney?.money[0] ?? 0;
const gift = (num: number) => sendMail(anna.player, MailType.EMailTypeSystem, [[1, 1, num]]);
const write = (from: TestPlayer, playerId: number, text: unknown) =>
  from.ask(mail, 'AddPersonalMail', { playerId, content: JSON.stringify([text]) });

it('welcomes newcomers once, with gifts', async () => {
  const [letter, ...others] = await list();
  expect(others).toEqual([]);
  expect(letter).toMatchObject({ key: MailType.EMailTypeCreateRole, propertys: '[]' });
  expect(JSON.parse(letter.attachs)).toContainEqual([1, 1, 60]);
  expect((await list()).length).toBe(1);
});

it('a letter with unclaimed rewards has its own text, as the client expects', async () => {
  sendMail(anna.player, MailType.EMailTypeReward, [[1, 1, 7]]);
  const letter = (await list()).find(({ key }) => key === MailType.EMailTypeReward);
  expect(JSON.parse(letter?.content ?? '')[0]).toMatch(/奖励/);
});

it('a letter gives its gifts once, also when it is read again', async () => {
  gift(7);
  const before = await diamonds();
  const letter = (await list()).find((each) => each.attachs === '[[1,1,7]]')!;
  const first = await anna.ask(mail, 'ReadMail', { uuid: letter.uuid });
  expect(first.clientReward?.money[0]).toMatchObject({ code: 1, num: 7 });
  const second = await anna.ask(mail, 'ReadMail', { uuid: letter.uuid });
  expect(second.clientReward).toBeUndefined();
  expect(second.mailList[0]).toMatchObject({ status: MailStatus.EMailStatusRead, attachs: '[[1,1,7]]' });
  expect(await diamonds()).toBe(before + 7);
  const { mailList, clientReward } = await bella.ask(mail, 'ReadMail', { uuid: letter.uuid });
  expect([mailList.length, clientReward]).toEqual([0, undefined]);
});

it('reads all letters at once, and deletes only read ones when all are to go', async () => {
  gift(1);
  const [welcome, first] = await list();
  await anna.ask(mail, 'ReadMail', { uuid: first.uuid });
  gift(2);
  expect([...(await anna.ask(mail, 'DelMail', { uuid: '' })).uuids]).toEqual([first.uuid]);
  const { mailList, clientReward } = await anna.ask(mail, 'ReadMail', { uuid: '' });
  expect(mailList.length).toBe(2);
  expect(clientReward?.money.length).toBeGreaterThan(0);
  expect([...(await anna.ask(mail, 'DelMail', { uuid: '' })).uuids]).toContain(welcome.uuid);
  expect(await list()).toEqual([]);
});

it('gifts arrive also if another letter holds something that the game no longer has', async () => {
  const log = vi.spyOn(anna.player.world, 'log').mockReturnValue();
  gift(3);
  sendMail(anna.player, MailType.EMailTypeSystem, [[EntityType.EEntityTypeHero, 1, 1]]);
  gift(4);
  await list();
  const before = await diamonds();
  await anna.ask(mail, 'ReadMail', { uuid: '' });
  // The welcome letter brings 60.
  expect(await diamonds()).toBe(before + 67);
  expect(log).toHaveBeenCalledOnce();
});

it('players write to each other, unless one has blocked the other', async () => {
  await write(anna, bella.id, '<b>hi</b>');
  const arrived = bella.pushes.find((push) => push instanceof NewMailP_Mail_S2C);
  expect(arrived?.mail).toMatchObject({
    key: MailType.EMailTypePersonalMessage,
    theme: anna.player.role.name,
    content: '["<b>hi</b>"]',
    ext: JSON.stringify({ fromPlayer: anna.id, fromPlayerName: anna.player.role.name }),
  });
  const { blackList } = await bella.ask(mail, 'JoinMailBlackList', { blackId: anna.id });
  expect([...blackList]).toEqual([anna.id]);
  await expect(write(anna, bella.id, 'hello?')).rejects.toMatchObject({ code: ErrorCode.Blocked });
  await bella.ask(mail, 'TickOutMailBlackList', { blackId: anna.id });
  await write(anna, bella.id, 'hello!');
  for (const text of ['', ' ', 'x'.repeat(101), 7, undefined])
    await expect(write(anna, bella.id, text)).rejects.toThrow();
  for (const content of ['null', '{}', '7', '"hello"', 'hello'])
    await expect(anna.ask(mail, 'AddPersonalMail', { playerId: bella.id, content })).rejects.toMatchObject({
      code: ErrorCode.BadRequest,
    });
  await expect(write(anna, anna.id, 'hello me')).rejects.toThrow();
});

it('letters with unclaimed gifts stay, however many letters come', async () => {
  await list();
  gift(5);
  await anna.ask(mail, 'ReadMail', { uuid: (await list()).at(-1)?.uuid });
  for (let i = 0; i < 98; i++) gift(1);
  for (let i = 0; i < 120; i++) await write(bella, anna.id, `${i}`);
  const letters = await list();
  expect(letters.filter(({ attachs }) => attachs === '[[1,1,1]]')).toHaveLength(98);
  // The read letter was dropped first, and then each letter of Bella for her next one.
  expect(letters.filter(({ attachs }) => attachs === '[[1,1,5]]')).toHaveLength(0);
  expect(letters.map(({ content }) => content).slice(-1)).toEqual(['["119"]']);
  expect(letters).toHaveLength(100);
});

it('a neighbour writes on the second day, and answers letters', async () => {
  await list();
  const personal = async () =>
    (await list()).filter(({ key }) => key === MailType.EMailTypePersonalMessage).map(({ ext }) => ext);
  await clock.advance(11 * HOUR * 1000);
  await anna.ask(loginGame, 'Ping');
  expect(await personal()).toEqual([]);
  await clock.advance(2 * HOUR * 1000);
  await anna.ask(loginGame, 'Ping');
  const [ext, ...others] = await personal();
  expect(others).toEqual([]);
  const { fromPlayer } = JSON.parse(ext);
  await write(anna, fromPlayer, 'tea at five?');
  await clock.advance(24 * HOUR * 1000);
  await anna.ask(loginGame, 'Ping');
  expect(await personal()).toEqual([ext, ext]);
  // One who was blocked meanwhile doesn't.
  await write(anna, fromPlayer, 'or at six?');
  await anna.ask(mail, 'JoinMailBlackList', { blackId: fromPlayer });
  await clock.advance(24 * HOUR * 1000);
  await anna.ask(loginGame, 'Ping');
  expect(await personal()).toEqual([ext, ext]);
});

it('old letters are deleted, and an online player is told', async () => {
  await list();
  await clock.advance(29 * 24 * HOUR * 1000);
  gift(1);
  await clock.advance(2 * 24 * HOUR * 1000);
  const letters = await list();
  const gone = anna.pushes.flatMap((push) => (push instanceof AutoDelMailP_Mail_S2C ? [...push.uuids] : []));
  expect(letters.map(({ attachs }) => attachs)).toContain('[[1,1,1]]');
  expect(gone.length).toBeGreaterThan(0);
  for (const { uuid } of letters) expect(gone).not.toContain(uuid);
});

it('gifts that the player hasn’t taken when their letters expire arrive again, together in one letter', async () => {
  const [welcome] = await list();
  await anna.ask(mail, 'ReadMail', { uuid: welcome.uuid });
  gift(3);
  gift(4);
  anna.leave();
  await clock.advance(31 * 24 * HOUR * 1000);
  const letters = await list(await testWorld.join('anna'));
  const left = letters.filter(({ key }) => key === MailType.EMailTypeReward);
  expect(left.map(({ attachs }) => attachs)).toEqual(['[[1,1,7]]']);
});

it('a letter that expires while the player reads it still gives its gifts', async () => {
  gift(3);
  await clock.advance((30 * 24 * HOUR - 10) * 1000);
  const letter = (await list()).find(({ key }) => key === MailType.EMailTypeSystem);
  const before = await diamonds();
  await clock.advance(20_000);
  await anna.ask(mail, 'ReadMail', { uuid: letter?.uuid ?? '' });
  expect((await diamonds()) - before).toBe(3);
});

it('letters from the old common file reach their owners once, and wait for lost accounts', async () => {
  const letter = {
    uuid: 'old',
    kind: MailType.EMailTypeSystem,
    gaps: [],
    amounts: [],
    sentDt: 1,
    endDt: 9e9,
  };
  const commonBoxes = shared('Mail', () => ({ boxes: {} as Record<number, object[]> }))(anna.player);
  const lost = Array.from({ length: 30 }, (_, i) => LAST_NEIGHBOUR + 1000 + i);
  commonBoxes.boxes = Object.fromEntries([anna.id, ...lost].map((id) => [id, [letter]]));
  expect((await list(bella)).map(({ uuid }) => uuid)).not.toContain('old');
  for (const _ of 'twice') expect((await list()).filter(({ uuid }) => uuid === 'old')).toHaveLength(1);
  await clock.advance(HOUR * 1000);
  expect(Object.keys(commonBoxes.boxes)).toEqual(lost.map(String));
});

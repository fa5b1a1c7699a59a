import { mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';
import type { WebSocket as NodeSocket } from 'ws';
import { ConstLO } from '#config/table/ConstLO';
import { ItemLO } from '#config/table/items';
import { PlayerLevelUpgradeLO } from '#config/table/player';
import * as BagProto from '#proxy/proto/BagProto';
import { GetHangUpRewards_HangUpSystem_C2S } from '#proxy/proto/HangUpSystemProto';
import { ChangeName_PlayerInfo_C2S, GetPlayerInfo_PlayerInfo_C2S } from '#proxy/proto/PlayerInfoProto';
import { LogMgr } from '#runtime/LogMgr';
import { settlePromises } from '#runtime/settlePromises';
import { ErrorCode } from '#server/ErrorCode';
import { type RunningServer, startServer } from '#server/startServer';
import { mainFile, preloadFile } from '#tables/format/files';
import { blank, rows } from '#tables/format/TableContent';
import { settings, TestClient } from './TestClient';

const [MONEY, EXP, ITEM] = [1, 2, 3];
const [DIAMOND, GOLD] = [1, 2];
/** Items of the sample tables. */
const [POTION, CHOICE, SURPRISE, CHIP, SHARD] = [101, 102, 103, 104, 105];

const folder = mkdtempSync(join(tmpdir(), 'modules-'));
const data = join(folder, 'data');
const site = join(folder, 'site');
let server: RunningServer;
let client: TestClient;

beforeAll(() => {
  const header = { version: 1, branch: 'test' };
  const direct = { ...blank(ItemLO), useType: 1 };
  const exp = [EXP, 1, 150] as const;
  const gold = [MONEY, GOLD, 10] as const;
  const items = rows(ItemLO, direct, [
    { id: POTION, type: 11, effect: [exp], sellRewards: [gold] },
    { id: CHOICE, type: 9, effect: [gold, [MONEY, DIAMOND, 1]] },
    { id: SURPRISE, type: 8, effect: [gold, [MONEY, DIAMOND, 1]] },
    { id: CHIP, type: 51, useType: 2, effect: { compoundNum: 10, pool: [[ITEM, POTION, 2]] } },
    { id: SHARD, type: 0, useType: 0 },
  ]);
  const levels = [1, 2, 3].map((level) => ({ level, exp: level * 100 }));
  const files = {
    login: [
      'config/preload_config.bin',
      preloadFile(header, [rows(ConstLO, [{ key: 'ChangeNameExpense', constValue: '[[[1,1,400]]]' }])]),
    ],
    resources: ['config/config.bin', mainFile(header, [items, rows(PlayerLevelUpgradeLO, levels)])],
  } as const;
  const list: Record<string, object> = {};
  for (const [bundle, [path, bytes]] of Object.entries(files)) {
    mkdirSync(join(site, 'assets', bundle), { recursive: true });
    writeFileSync(join(site, 'assets', bundle, 'hashed.bin'), bytes);
    list[bundle] = { [path]: 'hashed.bin' };
  }
  writeFileSync(join(site, 'assets/files.json'), JSON.stringify(list));
});

afterAll(() => rmSync(folder, { recursive: true }));

/** Starts the game with these items in the bag. */
async function playWith(items: Record<number, number>): Promise<void> {
  await client.play('anna');
  client.socket.close();
  await server.close();
  const file = join(data, 'accounts/anna.json');
  const account = JSON.parse(readFileSync(file, 'utf8'));
  account.roles[3].parts.Bag = { items };
  writeFileSync(file, JSON.stringify(account));
  await start();
  await client.play('anna');
}

async function start(): Promise<void> {
  server = await startServer({ settings, data, site, random: () => 0.9 });
  client = new TestClient(server.port);
}

beforeEach(async () => {
  LogMgr.enabled = false;
  await start();
  await client.ask('register', { username: 'anna', password: 'anna' });
});

afterEach(async () => {
  client.socket.close();
  await server.close();
  rmSync(data, { recursive: true });
});

const amount = (type: number, code: number, num: number) => ({ type, code, num });

describe('the bag', () => {
  test.each([
    [
      'a box that gives its whole content',
      new BagProto.UseProp_Bag_C2S(),
      POTION,
      2,
      { exp: [amount(EXP, 1, 300)] },
    ],
    ['a box with a choice', new BagProto.UseProp_Bag_C2S(), CHOICE, 3, { money: [amount(MONEY, GOLD, 30)] }],
    [
      'a box with a random item',
      new BagProto.UsePropBySort_Bag_C2S(),
      SURPRISE,
      1,
      { money: [amount(MONEY, DIAMOND, 1)] },
    ],
    [
      'an item that is sold',
      new BagProto.SellProp_Bag_C2S(),
      POTION,
      2,
      { money: [amount(MONEY, GOLD, 20)] },
    ],
  ])('takes %s, and gives what it is worth', async (_what, request, code, num, reward) => {
    await playWith({ [code]: 5 });
    const reply = await client.send(request, { code, num, id: GOLD });
    expect(reply).toMatchObject({ clientCost: { items: [amount(ITEM, code, num)] }, clientReward: reward });
    const { items } = await client.send(new BagProto.GetPlayerItem_Bag_C2S());
    expect(items).toMatchObject([{ code, num: 5 - num }]);
  });

  test('combines chips into an item', async () => {
    await playWith({ [CHIP]: 25 });
    await client.send(new BagProto.Compound_Bag_C2S(), { code: CHIP, num: 2 });
    const { items } = await client.send(new BagProto.GetPlayerItem_Bag_C2S());
    expect(items).toMatchObject([
      { code: POTION, num: 4 },
      { code: CHIP, num: 5 },
    ]);
  });

  test.each([
    ['more items than there are', { code: POTION, num: 6 }, ErrorCode.NotEnough],
    ['no items', { code: POTION, num: 0 }, ErrorCode.BadRequest],
    ['an item without a use', { code: SHARD, num: 1 }, ErrorCode.BadRequest],
    ['an unknown item', { code: 999, num: 1 }, ErrorCode.BadRequest],
    ['a choice that the box does not hold', { code: CHOICE, num: 1, id: 7 }, ErrorCode.BadRequest],
  ])('refuses to use %s, and takes nothing', async (_what, values, err) => {
    const items = { [POTION]: 5, [CHOICE]: 5, [SHARD]: 5 };
    await playWith(items);
    expect(await client.send(new BagProto.UseProp_Bag_C2S(), values)).toEqual({ err });
    const reply = await client.send(new BagProto.GetPlayerItem_Bag_C2S());
    expect(reply.items).toMatchObject([POTION, CHOICE, SHARD].map((code) => ({ code, num: 5 })));
  });

  test('arrives complete in compressed frames when it is large', async () => {
    const codes = Array.from({ length: 8000 }, (_, i) => 1000 + i * 7919);
    await playWith(Object.fromEntries(codes.map((code) => [code, (code % 97) + 1])));
    const receive = vi.spyOn(client.socket, 'receive');
    const { items } = await client.send(new BagProto.GetPlayerItem_Bag_C2S());
    expect(items).toMatchObject(codes.map((code) => ({ code, num: (code % 97) + 1 })));
    const packed = receive.mock.calls.filter(([frame]) => frame[8] === 1);
    expect(packed.length).toBeGreaterThan(3);
  });
});

describe('a connection', () => {
  test('is closed when its client sends requests and never reads', async () => {
    await playWith(Object.fromEntries(Array.from({ length: 8000 }, (_, i) => [1000 + i * 7919, 1 + i])));
    const line = client.socket['_socket'] as unknown as NodeSocket;
    line.pause();
    const requests = Array.from({ length: 250 }, () => client.send(new BagProto.GetPlayerItem_Bag_C2S()));
    const ends = Promise.allSettled(requests);
    // The server answers each request in a turn of its own.
    for (let turn = 0; turn < 2000; turn++) await settlePromises();
    line.resume();
    await ends;
    expect(client.socket.isConnecting()).toBe(false);
  });
});

describe('the player', () => {
  test('rises by experience, and gets a push about it', async () => {
    await playWith({ [POTION]: 3 });
    await client.send(new BagProto.UseProp_Bag_C2S(), { code: POTION, num: 3 });
    expect(client.pushes).toMatchObject([{ oldLevel: 1, level: 3 }]);
    const { info } = await client.send(new GetPlayerInfo_PlayerInfo_C2S());
    expect(info).toMatchObject({ level: 3, exp: 150 });
  });

  test('has no earnings at the start, even if they are requested first', async () => {
    await client.play('anna');
    const reply = await client.send(new GetHangUpRewards_HangUpSystem_C2S());
    expect(reply).toEqual({ err: ErrorCode.BadRequest });
  });

  test('gets the first name free, and pays for the next', async () => {
    await playWith({});
    const rename = (name: string) => client.send(new ChangeName_PlayerInfo_C2S(), { name });
    expect((await rename('安娜')).clientCost).toBeUndefined();
    expect(await rename('贝拉')).toMatchObject({ clientCost: { money: [amount(MONEY, DIAMOND, 400)] } });
    expect(await rename('贝拉'), 'his own name').toEqual({ err: ErrorCode.NameTaken });
    expect(await rename('卡拉')).toEqual({ err: ErrorCode.NotEnough });
    expect(await rename('a b')).toEqual({ err: ErrorCode.BadRequest });
    const { info } = await client.send(new GetPlayerInfo_PlayerInfo_C2S());
    expect(info).toMatchObject({ name: '贝拉' });
  });
});

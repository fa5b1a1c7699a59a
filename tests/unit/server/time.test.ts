import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { GetLoginGameCommonInfo_LoginGame_C2S, Ping_LoginGame_C2S } from '#proxy/proto/LoginGameProto';
import { OnNewDayP_PlayerInfo_S2C, PlayerInfoP_PlayerInfo_S2C } from '#proxy/proto/PlayerInfoProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { clock } from '#runtime/Clock';
import { LogMgr } from '#runtime/LogMgr';
import { deeds, onDeed } from '#server/game/tasks/deeds';
import { type RunningServer, startServer } from '#server/startServer';
import { settings, TestClient } from './TestClient';

const HOUR = 3600 * 1000;

let server: RunningServer;
let data: string;
let client: TestClient;

beforeEach(async () => {
  LogMgr.enabled = false;
  clock.takeOver(Date.parse('2025-03-01T21:00:00+08:00'));
  data = mkdtempSync(join(tmpdir(), 'time-'));
  server = await startServer({ settings, data });
  client = new TestClient(server.port);
  await client.ask('register', { username: 'anna', password: 'anna' });
});

afterEach(async () => {
  client.socket.close();
  await server.close();
  rmSync(data, { recursive: true });
});

test('an online player hears of the new day at the server’s midnight, and it counts as a login', async () => {
  const days: number[] = [];
  onDeed((player, kind) => {
    if (kind === TaskDeed.LoginDay) days.push(deeds(player, kind));
  });
  /** Number of midnights that the client has heard of, and the number of days that it shows. */
  const heard = () => [
    client.pushes.filter((push) => push instanceof OnNewDayP_PlayerInfo_S2C).length,
    client.pushes.findLast((push) => push instanceof PlayerInfoP_PlayerInfo_S2C)?.info?.loginDays,
  ];
  await client.play('anna');
  await client.send(new GetLoginGameCommonInfo_LoginGame_C2S());
  expect(days).toEqual([1]);
  await clock.advance(3 * HOUR - 1000);
  await client.send(new Ping_LoginGame_C2S());
  expect(client.pushes).toEqual([]);
  await clock.advance(2000);
  const reply = await client.send(new Ping_LoginGame_C2S());
  expect(reply.sysDt).toBe(Date.parse('2025-03-02T00:00:01+08:00') / 1000);
  expect(heard()).toEqual([1, 2]);
  await clock.advance(24 * HOUR);
  await client.send(new Ping_LoginGame_C2S());
  expect(heard()).toEqual([2, 3]);
  expect(days).toEqual([1, 2, 3]);
  // No timer runs while the machine sleeps.
  clock.takeOver(clock.now() + 24 * HOUR);
  await client.send(new Ping_LoginGame_C2S());
  expect(heard()).toEqual([3, 4]);
  expect(days).toEqual([1, 2, 3, 4]);
});

test('the token of the account service is valid at the login server for half an hour', async () => {
  const { token } = await client.ask('login', { username: 'anna', password: 'anna' });
  await clock.advance(HOUR / 2);
  await expect(client.enterLogin('anna', String(token))).resolves.toMatchObject({ newRole: true });
  await clock.advance(1000);
  await expect(client.enterLogin('anna', String(token))).resolves.toHaveProperty('err');
});

import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { GameMgr } from '#core/manager/GameMgr';
import { SocketEventType } from '#extension/socket/SocketEventType';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { GetPlayerInfo_PlayerInfo_C2S } from '#proxy/proto/PlayerInfoProto';
import { clock } from '#runtime/Clock';
import { LogMgr } from '#runtime/LogMgr';
import { TimeMgr } from '#runtime/TimeMgr';
import { ErrorCode } from '#server/ErrorCode';
import { usage } from '#server/options';
import { FAULTS, type Fault, Faults } from '#server/socket/Faults';
import { type RunningServer, startServer } from '#server/startServer';
import { seededRandom } from './seededRandom';
import { settings, TestClient } from './TestClient';

const NOON = Date.UTC(2026, 0, 5, 4);
let server: RunningServer;
let data: string;
let client: TestClient;
let stopFrames: () => void;

beforeEach(async () => {
  LogMgr.enabled = false;
  for (const level of ['warn', 'error'] as const) vi.spyOn(console, level).mockReturnValue();
  // The server has much to do at midnight, which would delay its replies.
  clock.takeOver(NOON);
  data = mkdtempSync(join(tmpdir(), 'faults-'));
  server = await startServer({ settings, data, faults: new Faults({}, seededRandom(1)) });
  client = new TestClient(server.port);
  await client.ask('register', { username: 'anna', password: 'secret' });
  await client.play('anna', 'secret');
  stopFrames = clock.onFrame((dt) => TimeMgr.Ins.onUpdate(dt));
});

afterEach(async () => {
  client.socket.close();
  stopFrames();
  await server.close();
  rmSync(data, { recursive: true });
});

/** Sends a request; returns how it ended, and after how many seconds. */
async function ask(): Promise<[end: unknown, seconds: number]> {
  const start = clock.now();
  let end: unknown;
  client.send(new GetPlayerInfo_PlayerInfo_C2S()).then(
    (reply) => {
      end = reply.err || 'answered';
    },
    (error: Error) => {
      end = error.message;
    },
  );
  while (end === undefined) {
    await new Promise((resolve) => setTimeout(resolve, 5));
    if (end === undefined) await clock.advance(500);
  }
  return [end, (clock.now() - start) / 1000];
}

test.each<[Fault, first: unknown, next: unknown]>([
  ['drop', 'timeout', 'answered'],
  ['delay', 'answered', 'answered'],
  ['duplicate', 'answered', 'answered'],
  ['reorder', 'answered', 'answered'],
  ['split', 'answered', 'answered'],
  ['refuse', ErrorCode.Busy, 'answered'],
  ['close', 'closed', 'unsent'],
  ['silence', 'timeout', 'timeout'],
])('%s: the first request ends as "%s", the next one as "%s"', async (fault, first, next) => {
  server.faults.plan(fault);
  const [end, seconds] = await ask();
  expect(end).toBe(first);
  expect(server.faults.counts[fault]).toBe(1);
  if (fault === 'delay' || fault === 'reorder') expect(seconds).toBeGreaterThan(0);
  expect((await ask())[0]).toBe(next);
});

test.each([
  ['stays open but silent is given up within 40 s', true],
  ['works is kept', false],
])('a line that %s', async (_name, isSilent) => {
  vi.spyOn(SocketMgr, 'Ins', 'get').mockReturnValue(client.socket);
  let lostAfter = 0;
  const start = clock.now();
  client.socket.addListener(SocketEventType.Close, () => {
    lostAfter = (clock.now() - start) / 1000;
  });
  GameMgr.Ins.updateTimeDValue(start / 1000);
  if (isSilent) server.faults.plan('silence');
  while (!lostAfter && clock.now() < start + 90_000) {
    // Long enough for a reply on a busy machine, as the clock moves on by a second each time.
    await new Promise((resolve) => setTimeout(resolve, 20));
    await clock.advance(1000);
  }
  GameMgr.Ins.stopPingSche();
  vi.restoreAllMocks();
  expect(client.socket.isConnecting()).toBe(!isSilent);
  expect(lostAfter > 15 && lostAfter < 40).toBe(isSilent);
});

test('the help names all faults', () => {
  expect(usage).toContain(FAULTS.join(', '));
});

test('a client can connect again after a refused connection', async () => {
  server.faults.plan('refuse');
  await expect(client.connect()).rejects.toThrow('No connection');
  await expect(client.connect()).resolves.toBeUndefined();
});

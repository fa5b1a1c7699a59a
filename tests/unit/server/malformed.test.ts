import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { WebSocket as NodeSocket, WebSocketServer } from 'ws';
import { writeRequest } from '#extension/socket/frames';
import { Protocol } from '#proxy/define/Protocol';
import { LoginGame_LoginGame_C2S, LoginGameR_LoginGame_S2C } from '#proxy/proto/LoginGameProto';
import { Login_Login_C2S, LoginR_Login_S2C, Role_Login_S2C } from '#proxy/proto/LoginProto';
import { GetPlayerInfo_PlayerInfo_C2S } from '#proxy/proto/PlayerInfoProto';
import { BufferUtils } from '#runtime/codec/wire/BufferUtils';
import { LogMgr } from '#runtime/LogMgr';
import { Faults } from '#server/socket/Faults';
import { writeReply } from '#server/socket/frames';
import { garble } from '#server/socket/Line';
import { startServer } from '#server/startServer';
import { seededRandom } from './seededRandom';
import { settings, TestClient } from './TestClient';

const FRAMES = 50_000;
const SESSION = 'this-key-opens-the-game';
const PASSWORD = 'this-password-is-mine';
const secrets = [SESSION, PASSWORD, settings.framePrefix, settings.signKey, settings.clientPassword];

let data: string;
/** Warnings and errors in the client's console. */
let reports: string[];

beforeEach(() => {
  data = mkdtempSync(join(tmpdir(), 'malformed-'));
  reports = [];
  LogMgr.enabled = false;
  for (const level of ['warn', 'error'] as const) {
    vi.spyOn(console, level).mockImplementation((...values) => {
      reports.push(values.map((value) => JSON.stringify(value) ?? String(value)).join(' '));
    });
  }
});

afterEach(() => {
  vi.restoreAllMocks();
  rmSync(data, { recursive: true });
});

/** Damaged frames: cut off, changed somewhere, or random bytes only. */
function* badFrames(good: Uint8Array[], seed: number): Generator<Uint8Array> {
  const faults = new Faults({}, seededRandom(seed));
  for (let i = 0; i < FRAMES; i++) {
    const frame = good[i % good.length];
    const noise = () => Uint8Array.from({ length: faults.below(60) }, () => faults.below(256));
    yield i % 10 ? garble(frame, faults) : noise();
  }
}

function expectNoSecrets(lines: string[]): void {
  const joined = lines.join('\n');
  expect(secrets.filter((secret) => joined.includes(secret))).toEqual([]);
}

test('the server survives any bytes, and goes on serving', async () => {
  const lines: string[] = [];
  const server = await startServer({ settings, data, log: (line) => lines.push(line) });
  const client = new TestClient(server.port);
  await client.ask('register', { username: 'anna', password: PASSWORD });
  await client.play('anna', PASSWORD);

  const requests = [
    Object.assign(new LoginGame_LoginGame_C2S(), { name: 'anna', sessionkey: SESSION, playerId: 100001 }),
    Object.assign(new Login_Login_C2S(), {
      username: 'anna',
      clientPasswd: settings.clientPassword,
      token: SESSION,
    }),
    new GetPlayerInfo_PlayerInfo_C2S(),
  ];
  const good = requests.map((message, i) => {
    const { module, cmd, type } = Protocol.infoOf(message);
    return writeRequest(settings.framePrefix, module, cmd, i + 1, BufferUtils.encode(message, type).finish());
  });
  for (const path of ['/', '/game']) {
    const line = new NodeSocket(`ws://127.0.0.1:${server.port}${path}`);
    await new Promise((resolve) => line.once('open', resolve));
    for (const frame of badFrames(good, path.length)) line.send(frame);
    line.send('a text');
    line.close();
    await new Promise((resolve) => line.once('close', resolve));
  }

  expect(await client.send(new GetPlayerInfo_PlayerInfo_C2S())).toMatchObject({ info: { playerId: 100001 } });
  expect(lines.length).toBeGreaterThan(FRAMES);
  expectNoSecrets(lines);
  client.socket.close();
  await server.close();
});

test('the client survives any bytes, and can connect again', async () => {
  const role = Object.assign(new Role_Login_S2C(), {
    playerId: 100001,
    sessionkey: SESSION,
    gameUrl: 'here',
  });
  const replies = [
    Object.assign(new LoginR_Login_S2C(), { role }),
    Object.assign(new LoginGameR_LoginGame_S2C(), {
      sysDt: 1,
      timeZone: '+0800',
      codeVersion: 'x'.repeat(300),
    }),
  ];
  const framesOf = (message: object, ssid: number, cuts: number[]) => {
    const { module, cmd, type } = Protocol.infoOf(message);
    const payload = BufferUtils.encode(message, type).finish();
    return writeReply({ module, cmd, ssid, payload, compressed: false }, cuts);
  };
  const frames = replies.flatMap((message) => [[], [20, 30]].flatMap((cuts) => framesOf(message, 1, cuts)));
  // A server that sends damaged frames on its first connection, and correct ones from then on.
  const server = new WebSocketServer({ host: '127.0.0.1', port: 0 });
  await new Promise((resolve) => server.once('listening', resolve));
  server.once('connection', (line) => {
    line.once('message', () => {
      for (const seed of [7, 8]) for (const frame of badFrames(frames, seed)) line.send(frame);
      line.close();
      server.on('connection', (next) => {
        next.on('message', (request: Buffer) => next.send(framesOf(replies[1], request[5], [])[0]));
      });
    });
  });
  const client = new TestClient((server.address() as { port: number }).port);
  await client.connect();
  const first = client.send(new LoginGame_LoginGame_C2S(), { sessionkey: SESSION }).catch(() => undefined);
  await expect.poll(() => client.socket.isConnecting(), { timeout: 30_000 }).toBe(false);
  await first;

  await client.connect();
  const reply = await client.send(new LoginGame_LoginGame_C2S(), { sessionkey: SESSION });
  expect(reply).toMatchObject({ sysDt: 1, timeZone: '+0800' });
  expect(reports.length).toBeGreaterThan(1000);
  expectNoSecrets(reports);
  client.socket.close();
  server.close();
});

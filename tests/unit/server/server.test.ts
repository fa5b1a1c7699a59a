import {
  existsSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  writeFileSync,
} from 'node:fs';
import files from 'node:fs/promises';
import { get } from 'node:http';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, describe, expect, test } from 'vitest';
import { WebSocket as NodeSocket } from 'ws';
import { GetPlayerItem_Bag_C2S, GetRechargeBoxInfo_Bag_C2S } from '#proxy/proto/BagProto';
import {
  GetLoginGameCommonInfo_LoginGame_C2S,
  GetLoginGameCommonInfoR_LoginGame_S2C,
  LoginGame_LoginGame_C2S,
  Ping_LoginGame_C2S,
} from '#proxy/proto/LoginGameProto';
import { Login_Login_C2S } from '#proxy/proto/LoginProto';
import { ChangeName_PlayerInfo_C2S, GetPlayerInfo_PlayerInfo_C2S } from '#proxy/proto/PlayerInfoProto';
import { LogMgr } from '#runtime/LogMgr';
import { hashPassword } from '#server/accounts/passwords';
import { ErrorCode } from '#server/ErrorCode';
import { type RunningServer, type ServerOptions, startServer } from '#server/startServer';
import { holdFolder } from '#server/storage/holdFolder';
import { settings, TestClient } from './TestClient';

let server: RunningServer;
let data: string;
let client: TestClient;
let lines: string[];

const start = (options?: Partial<ServerOptions>) =>
  startServer({ settings, data, log: (line) => lines.push(line), ...options });

beforeEach(async () => {
  LogMgr.enabled = false;
  lines = [];
  data = mkdtempSync(join(tmpdir(), 'server-'));
  server = await start();
  client = new TestClient(server.port);
  expect(await client.ask('register', { username: 'anna', password: 'secret' })).toMatchObject({
    success: 0,
  });
});

afterEach(async () => {
  client.socket.close();
  await server.close();
  rmSync(data, { recursive: true });
});

describe('the account service', () => {
  test.each([
    ['a wrong password', { username: 'anna', password: 'other' }, '账号或密码错误'],
    ['an unknown account', { username: 'bert', password: 'secret' }, '账号或密码错误'],
    ['a member name of objects', { username: '__proto__', password: 'secret' }, '账号或密码错误'],
  ])('refuses a login with %s', async (_what, values, msg) => {
    expect(await client.ask('login', values)).toEqual({ success: 1, msg });
  });

  test('refuses requests without a valid signature', async () => {
    const url = `http://127.0.0.1:${server.port}/game_api?action=login&username=anna&password=secret`;
    const replies = [url, `${url}&sign=0123`, `${url}&username=bert`].map((each) => fetch(each));
    const [unsigned, wrong, twice] = await Promise.all(replies);
    expect(await unsigned.json()).toMatchObject({ success: ErrorCode.BadSignature });
    expect(await wrong.json()).toMatchObject({ success: ErrorCode.BadSignature });
    expect(twice.status).toBe(404);
  });

  test('registers a name once, also for two requests at the same time', async () => {
    const both = ['first', 'second'].map((password) =>
      client.ask('register', { username: 'bert', password }),
    );
    const codes = (await Promise.all(both)).map(({ success }) => success);
    expect(codes.sort()).toEqual([0, 1]);
  });

  test('a registration that could not be saved leaves no account, and can be repeated', async () => {
    // A folder blocks the path at which the account is written.
    const obstacle = join(data, 'accounts/bert.json.next');
    mkdirSync(obstacle);
    const bert = { username: 'bert', password: 'secret' };
    await expect(client.ask('register', bert)).rejects.toThrow();
    expect(await client.ask('login', bert)).toMatchObject({ success: 1 });
    rmSync(obstacle, { recursive: true });
    await server.close();
    server = await start();
    client = new TestClient(server.port);
    expect(await client.ask('login', bert)).toMatchObject({ success: 1 });
    expect(await client.ask('register', bert)).toMatchObject({ success: 0 });
  });

  test('files are read and written while many passwords are being hashed', async () => {
    let hashed = 0;
    const hashes = Array.from({ length: 12 }, () => hashPassword('secret').then(() => hashed++));
    await files.readFile(import.meta.filename);
    expect(hashed).toBeLessThan(3);
    await Promise.all(hashes);
  });

  test('lists the servers with the roles of the account, the last one first', async () => {
    expect(await client.ask('get_player_server', { username: 'anna' })).toEqual({ svrListT: [] });
    const { name } = await client.play('anna', 'secret');
    const { svrListT } = await client.ask('get_player_server', { username: 'anna' });
    expect(svrListT).toMatchObject([
      { area: 3, s_ip: '127.0.0.1', sPort: String(server.port), playerList: { name } },
    ]);
  });
});

describe('requests of web pages', () => {
  const browser = { 'user-agent': 'Mozilla/5.0' };

  test.each<[string, Record<string, string>, boolean]>([
    ['a program that is no browser', {}, true],
    ['our page', { ...browser, 'sec-fetch-site': 'same-origin' }, true],
    ['our page, over plain HTTP', { ...browser, referer: 'http://HOST/' }, true],
    ['a page of another site', { ...browser, origin: 'http://evil.test' }, false],
    ['a page of another port', { ...browser, origin: 'http://127.0.0.1:1' }, false],
    ['a page without an origin', { ...browser, origin: 'null' }, false],
    ['an image in a page of another site', { ...browser, 'sec-fetch-site': 'cross-site' }, false],
    ['a page that hides its origin', browser, false],
    [
      'a page whose host name points to this server',
      { ...browser, host: 'evil.test', origin: 'http://evil.test' },
      false,
    ],
    [
      'a page with such a host name, over plain HTTP',
      { ...browser, host: 'evil.test', referer: 'http://evil.test/' },
      false,
    ],
    [
      'a page whose host name leads to a proxy',
      {
        ...browser,
        referer: 'http://evil.test/',
        'x-forwarded-host': 'evil.test',
        'x-forwarded-proto': 'http',
      },
      false,
    ],
    ['our page at localhost', { ...browser, host: 'localhost:1', origin: 'http://localhost:1' }, true],
  ])('are accepted only from the game itself: %s', async (_who, headers, isAllowed) => {
    const host = `127.0.0.1:${server.port}`;
    const sentHeaders = Object.fromEntries(
      Object.entries(headers).map(([name, text]) => [name, text.replace('HOST', host)]),
    );
    // `get` can send any header, unlike `fetch`.
    const status = await new Promise((resolve) => {
      const path = '/game_api?action=register&username=eve&password=secret';
      get(`http://${host}${path}`, { headers: sentHeaders }, (reply) => resolve(reply.resume().statusCode));
    });
    expect(status).toBe(isAllowed ? 200 : 403);
    const { success } = await client.ask('login', { username: 'eve', password: 'secret' });
    expect(success).toBe(isAllowed ? 0 : 1);
    const line = new NodeSocket(`ws://${host}/game`, { headers: sentHeaders });
    const end = await new Promise((resolve) => {
      line.once('open', () => resolve('open'));
      line.once('error', () => resolve('refused'));
    });
    expect(end).toBe(isAllowed ? 'open' : 'refused');
    line.terminate();
  });
});

describe('a proxy or a tunnel', () => {
  const address = new URL('https://game.test');
  const forwarded = { 'x-forwarded-host': 'game.test', 'x-forwarded-proto': 'https' };

  /** The service's address that a page gets to know. Undefined if it is refused. */
  const serviceFor = (headers: Record<string, string>) =>
    new Promise<string | undefined>((resolve) => {
      get(`http://127.0.0.1:${server.port}/get_versionInfoApi`, { headers }, (reply) => {
        reply.setEncoding('utf8');
        reply.once('data', (text) => resolve(JSON.parse(text).data.http_server));
        reply.once('end', () => resolve(undefined));
      });
    });

  test.each<[string, URL | undefined, Record<string, string>]>([
    ['keeps all headers', address, { host: 'game.test', referer: 'https://game.test/' }],
    ['names the server as the host', address, { origin: 'https://game.test' }],
    ['names the server as the page, too', address, { host: 'localhost:1', origin: 'http://localhost:1' }],
    [
      'also tells its own address',
      undefined,
      { ...forwarded, host: 'localhost:1', origin: 'http://localhost:1' },
    ],
  ])('can lead players to the server: one that %s', async (_what, address, headers) => {
    await server.close();
    server = await start({ address });
    expect(await serviceFor(headers)).toBe('https://game.test/game_api');
    expect(await serviceFor({ ...headers, origin: 'https://evil.test' })).toBeUndefined();
  });

  test('is refused until its address is given, and the log says how', async () => {
    expect(
      await serviceFor({ ...forwarded, host: 'game.test', referer: 'https://game.test/' }),
    ).toBeUndefined();
    expect(lines).toEqual([expect.stringMatching(/--address https:\/\/game\.test$/)]);
    await server.close();
    server = await start({ address });
    const servers = await new TestClient(server.port).ask('get_AllServerList', {});
    expect(servers).toContainEqual(expect.objectContaining({ s_ip: 'game.test', sPort: '443' }));
  });
});

describe('the login server', () => {
  const good = { username: 'anna', clientPasswd: settings.clientPassword, serverId: 3 };

  test.each([
    ['a made-up token', { ...good, token: 'made-up' }, ErrorCode.BadToken],
    ['the token of another account', { ...good, username: 'bert' }, ErrorCode.BadToken],
    ['another client', { ...good, clientPasswd: 'another' }, ErrorCode.BadSignature],
    ['an unknown server', { ...good, serverId: 99 }, ErrorCode.WrongServer],
  ])('refuses %s', async (_what, values, err) => {
    const { token } = await client.ask('login', { username: 'anna', password: 'secret' });
    await client.connect();
    expect(await client.send(new Login_Login_C2S(), { token, ...values })).toEqual({ err });
  });
});

describe('the game server', () => {
  test('refuses requests before a login, and logins with a wrong key', async () => {
    const role = await client.play('anna', 'secret');
    await client.connect('/game');
    expect(await client.send(new GetPlayerItem_Bag_C2S())).toEqual({ err: ErrorCode.NotLoggedIn });
    for (const sessionkey of ['', 'made-up']) {
      const request = { name: 'anna', playerId: role.playerId, sessionkey };
      expect(await client.send(new LoginGame_LoginGame_C2S(), request)).toEqual({ err: ErrorCode.BadToken });
    }
  });

  test('refuses a frame with a wrong signature', async () => {
    await client.play('anna', 'secret');
    client.socket.framePrefix = 'FEDCBA9876543210';
    expect(await client.send(new Ping_LoginGame_C2S())).toEqual({ err: ErrorCode.BadSignature });
  });

  test('sends an empty reply to a request without a handler, and logs it', async () => {
    await client.play('anna', 'secret');
    expect(await client.send(new GetRechargeBoxInfo_Bag_C2S())).toEqual({});
    expect(lines).toEqual(['No handler yet: Bag.GetRechargeBoxInfo']);
  });

  test('disconnects the first client when its account logs in elsewhere, but not when it reconnects itself', async () => {
    const role = await client.play('anna', 'secret');
    await client.enter('anna', role);
    expect(client.pushes).toEqual([]);
    const other = new TestClient(server.port);
    await other.play('anna', 'secret');
    await expect.poll(() => client.socket.isConnecting()).toBe(false);
    expect(client.pushes).toMatchObject([{ err: ErrorCode.LoggedInElsewhere }]);
    // A client without a connection at that moment is told when it returns.
    client.pushes.length = 0;
    expect(await client.enter('anna', role)).toEqual({ err: ErrorCode.BadToken });
    expect(client.pushes).toMatchObject([{ err: ErrorCode.LoggedInElsewhere }]);
    expect(other.socket.isConnecting()).toBe(true);
    other.socket.close();
  });

  test('the first reply has everything that the game starts with', async () => {
    await client.play('anna', 'secret');
    const info = await client.send(new GetLoginGameCommonInfo_LoginGame_C2S());
    const parts = [...GetLoginGameCommonInfoR_LoginGame_S2C.getDefines()].map(([, { n }]) => n);
    expect(parts.filter((name) => name !== 'err' && !info[name])).toEqual([]);
  });

  test('a connection that logs in with another account has left the first one', async () => {
    await client.ask('register', { username: 'bert', password: 'secret' });
    const { playerId, sessionkey } = await client.play('bert', 'secret');
    await client.play('anna', 'secret');
    await client.send(new LoginGame_LoginGame_C2S(), { name: 'bert', playerId, sessionkey });
    const other = new TestClient(server.port);
    await other.play('anna', 'secret');
    const { info } = await client.send(new GetPlayerInfo_PlayerInfo_C2S());
    expect(info).toMatchObject({ playerId });
    other.socket.close();
  });
});

describe('the data folder', () => {
  const lock = () => join(data, 'server.lock');

  test('belongs to one server at a time', async () => {
    await expect(start()).rejects.toMatchObject({ folder: data, pid: process.pid });
    expect(await client.ask('login', { username: 'anna', password: 'secret' })).toMatchObject({ success: 0 });
    await server.close();
    expect(existsSync(lock())).toBe(false);
    server = await start();
  });

  test('is free again when its server cannot listen', async () => {
    const other = join(data, 'other');
    const starting = startServer({ settings, data: other, port: server.port });
    await expect(starting).rejects.toMatchObject({ syscall: 'listen' });
    expect(existsSync(join(other, 'server.lock'))).toBe(false);
  });

  test.each([
    ['whose process id is free', { pid: 2 ** 22 + 1, port: 1 }],
    ['whose process id another program has now', { pid: process.ppid, port: 1 }],
    ['that was killed while it wrote the lock', ''],
  ])('is taken over from a server %s', async (_which, left) => {
    await server.close();
    writeFileSync(lock(), left && JSON.stringify(left));
    server = await start();
    expect(JSON.parse(readFileSync(lock(), 'utf8'))).toMatchObject({ pid: process.pid });
  });

  test('is taken over by only one of several servers that start at once', async () => {
    const folder = join(data, 'other');
    mkdirSync(folder);
    writeFileSync(join(folder, 'server.lock'), JSON.stringify({ pid: process.ppid, port: 1 }));
    const starts = await Promise.allSettled(Array.from({ length: 5 }, () => holdFolder(folder)));
    const releases = starts.flatMap((start) => (start.status === 'fulfilled' ? start.value : []));
    expect(releases).toHaveLength(1);
    for (const release of releases) release();
    expect(readdirSync(folder)).toEqual([]);
  });
});

describe('the state', () => {
  test('survives a restart, and the player goes on with the same key', async () => {
    const role = await client.play('anna', 'secret');
    await client.send(new ChangeName_PlayerInfo_C2S(), { name: '安娜' });
    await server.close();
    server = await start();
    client = new TestClient(server.port);
    expect(await client.enter('anna', role)).toMatchObject({ isCreated: true });
    expect(await client.send(new GetPlayerInfo_PlayerInfo_C2S())).toMatchObject({ info: { name: '安娜' } });
  });

  test('is read from the previous file when one is damaged; without any, no new account gets the lost id', async () => {
    const { playerId } = await client.play('anna', 'secret');
    // After a second login the previous file has the role, too.
    await client.play('anna', 'secret');
    await server.close();
    writeFileSync(join(data, 'accounts/anna.json'), '{"name":"anna","pass');
    server = await start();
    client = new TestClient(server.port);
    expect((await client.play('anna', 'secret')).playerId).toBe(playerId);
    expect(readdirSync(join(data, 'accounts')).some((file) => file.includes('.damaged-'))).toBe(true);
    await server.close();
    for (const file of readdirSync(join(data, 'accounts'))) rmSync(join(data, 'accounts', file));
    server = await start();
    client = new TestClient(server.port);
    await client.ask('register', { username: 'bert', password: 'secret' });
    expect((await client.play('bert', 'secret')).playerId).toBe(playerId + 1);
  });

  test.each([
    ['cut off', '{"name":"anna","password":"'],
    ['another kind of file', '{"version":1}'],
    ['null', 'null'],
    ['the file of another account', '{"name":"bert","password":"","session":"","recent":[],"roles":{}}'],
  ])('a file that cannot be read is logged and kept, and the server starts: %s', async (_what, text) => {
    const file = join(data, 'accounts/carl.json');
    writeFileSync(file, text);
    await server.close();
    server = await start();
    expect(lines.filter((line) => line.includes(file))).toHaveLength(1);
    client = new TestClient(server.port);
    await client.ask('register', { username: 'carl', password: 'secret' });
    await client.play('anna', 'secret');
    const texts = readdirSync(join(data, 'accounts')).map((name) =>
      readFileSync(join(data, 'accounts', name), 'utf8'),
    );
    expect(texts).toContain(text);
  });

  test('contains no password, token or key in plain text', async () => {
    const { token } = await client.ask('login', { username: 'anna', password: 'secret' });
    const { sessionkey } = await client.play('anna', 'secret');
    const within = JSON.stringify({ token, password: 'secret' });
    await client.ask('get_error', { detail: `{"at":"x?token=${token}&password=secret"}` });
    await client.ask('get_error', { detail: JSON.stringify({ errorMessage: within }) });
    await server.close();
    const files = readdirSync(data, { recursive: true, withFileTypes: true }).filter((file) => file.isFile());
    expect(files.length).toBeGreaterThan(1);
    const texts = files.map((file) => readFileSync(join(file.parentPath, file.name), 'utf8'));
    const all = [...texts, ...lines].join('\n');
    for (const secret of ['secret', token, sessionkey, ...Object.values(settings)]) {
      if (typeof secret === 'string') expect(all).not.toContain(secret);
    }
    server = await start();
  });
});

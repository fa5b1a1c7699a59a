import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { WebSocket as NodeSocket } from 'ws';
import { Account } from '#core/agent/Account';
import { AgentEventType } from '#core/agent/AgentEventType';
import { proofs } from '#core/agent/proofs';
import { ServerChoice } from '#core/agent/ServerChoice';
import { ServerLogin } from '#core/agent/ServerLogin';
import { RequestWaiter } from '#extension/socket/RequestWaiter';
import { SocketStatusType } from '#extension/socket/SocketEventType';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { BagProxy } from '#proxy/proxy/BagProxy';
import { LoginGameProxy } from '#proxy/proxy/LoginGameProxy';
import { PlayerInfoProxy } from '#proxy/proxy/PlayerInfoProxy';
import { clock } from '#runtime/Clock';
import { LogMgr } from '#runtime/LogMgr';
import { TimeMgr } from '#runtime/TimeMgr';
import { Faults } from '#server/socket/Faults';
import { type RunningServer, startServer } from '#server/startServer';
import { seededRandom } from './seededRandom';
import { settings, TestClient } from './TestClient';

// The login runs without its screens and without a host.
vi.mock('#core/manager/GameMgr', () => ({ GameMgr: { Ins: { updateTimeDValue() {}, stopPingSche() {} } } }));
vi.mock('#core/sdk/SDKMgr', () => ({ SDKMgr: { Ins: { nodeRecord() {}, customReportError() {} } } }));
vi.mock('#framework/view/PopMgr', () => ({ PopMgr: { Ins: { show() {} } } }));
vi.mock('#framework/view/UIMgr', () => ({ UIMgr: { Ins: { close() {} } } }));
vi.mock('#module/net/views', () => ({ NetRecontentView: 'NetRecontentView' }));
vi.mock('#proxy/ProxyErrorParser', () => ({
  ProxyErrorParser: class {
    error(): void {}
  },
}));

/** An account without the account manager, and a player who taps whenever a retry is offered. */
class Player extends Account {
  override account = 'anna';
  override platform = 'test';
  override osCode = '1';
  readonly chain = new ServerLogin(this, new ServerChoice(this));
  taps = 0;
  private tap = 0;

  constructor(private readonly web: TestClient) {
    super();
    this.addListener(AgentEventType.LoginLoginSuccess, () => this.chain.connectGameServer());
    this.addListener(AgentEventType.LoginLoginError, () => this.retry(() => this.begin()));
    this.addListener(AgentEventType.LoginGameError, (_, [why]) => {
      const isHopeless = why || this.taps % 3 === 2;
      this.retry(() => (isHopeless ? this.begin() : this.chain.connectGameServer()));
    });
  }

  get isInGame(): boolean {
    return this.loginStatus === SocketStatusType.GAME_LOGIN_SUCCESS && SocketMgr.Ins.isConnecting();
  }

  /** The login from its start, beginning with the account service. */
  async begin(): Promise<void> {
    const reply = await this.web
      .ask('login', { username: 'anna', password: 'secret' })
      .catch(() => undefined);
    const servers = reply?.success === 0 && (await this.web.ask('get_AllServerList').catch(() => undefined));
    if (!reply || !Array.isArray(servers)) {
      this.retry(() => this.begin());
      return;
    }
    this.tokenFromPhp = String(reply.token);
    this.selectServer = servers[2];
    this.chain.connectLoginServer();
  }

  private retry(action: () => void): void {
    this.taps++;
    clock.cancel(this.tap);
    this.tap = clock.after(1, action);
  }
}

let server: RunningServer;
let data: string;

beforeEach(async () => {
  LogMgr.enabled = false;
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.spyOn(console, 'error').mockReturnValue();
  Object.assign(proofs, settings);
  data = mkdtempSync(join(tmpdir(), 'soak-'));
  server = await startServer({ settings, data, faults: new Faults({}, seededRandom(1)) });
  // A garbled address must not lead to another machine.
  const home = `ws://127.0.0.1:${server.port}`;
  SocketMgr.Ins.openSocket = (address) => {
    const socket = new NodeSocket(address.startsWith(home) ? address : 'ws://127.0.0.1:1');
    // Browsers report no error for a socket that is closed before it has opened.
    return socket.on('error', () => undefined) as unknown as WebSocket;
  };
  clock.takeOver();
  clock.frameRate = 20;
});

afterEach(async () => {
  await server.close();
  rmSync(data, { recursive: true });
});

test('after a thousand faults each request has ended once, and no listener or timer is left', async () => {
  const web = new TestClient(server.port);
  await web.ask('register', { username: 'anna', password: 'secret' });
  const stopFrames = clock.onFrame((dt) => TimeMgr.Ins.onUpdate(dt));
  const player = new Player(web);
  /** Advances the clock in small steps, with time for the real sockets in between. */
  const pass = async (seconds: number) => {
    for (let left = seconds * 10; left > 0; left--) {
      await clock.advance(100);
      await new Promise((resolve) => setTimeout(resolve));
    }
  };

  /** Number of replies and ends that each request has got. */
  const outcomes: { replies: number; ends: number; failed: boolean }[] = [];
  let unanswered = 0;
  const request = (send: (args: unknown[]) => void) => {
    const outcome = { replies: 0, ends: 0, failed: false };
    outcomes.push(outcome);
    const onEnd = (failed: boolean) => {
      outcome.ends++;
      outcome.failed = failed;
      unanswered = failed ? unanswered + 1 : 0;
    };
    const waiter = new RequestWaiter(
      () => onEnd(false),
      () => onEnd(true),
    );
    send([() => outcome.replies++, waiter]);
  };

  await player.begin();
  const faultRate = 0.05;
  const { faults } = server;
  faults.rates = {
    drop: faultRate,
    delay: faultRate,
    duplicate: faultRate,
    reorder: faultRate,
    garble: faultRate,
    split: faultRate,
  };
  Object.assign(faults.rates, { refuse: faultRate, close: 0.01, silence: 0.005 });
  for (let seconds = 0; faults.total < 1000; seconds++) {
    expect(seconds).toBeLessThan(2000);
    for (let i = 0; i < 10 && player.isInGame; i++) {
      request((args) => LoginGameProxy.Ins.PingRequest({}, args));
      request((args) => PlayerInfoProxy.Ins.GetPlayerInfoRequest(args));
      request((args) => BagProxy.Ins.GetPlayerItemRequest(args));
    }
    // The client can't tell a silent connection from a slow one; a player loses patience and reconnects.
    if (unanswered > 100) player.chain.connectGameServer();
    if (unanswered > 100) unanswered = 0;
    await pass(1);
  }
  expect(Object.values(faults.counts).every((count) => count > 0)).toBe(true);

  faults.rates = {};
  await pass(60);
  expect(player.isInGame).toBe(true);
  expect(outcomes.filter(({ replies, ends, failed }) => ends !== 1 || replies !== (failed ? 0 : 1))).toEqual(
    [],
  );
  expect(SocketMgr.Ins.pendingCount).toBe(0);
  const listeners = SocketMgr.Ins['entries'];
  expect([...listeners.values()].map((list) => list.length)).toEqual([1, 1, 1, 1, 1]);

  player.chain.manualClose();
  await server.close();
  stopFrames();
  expect(listeners.size).toBe(0);
  expect(TimeMgr.Ins['timers'].nextDue).toBe(Number.POSITIVE_INFINITY);
  expect(clock['timers'].nextDue).toBe(Number.POSITIVE_INFINITY);
});

import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { AgentConfig } from '#core/agent/AgentConfig';
import { AgentMgr } from '#core/agent/AgentMgr';
import { ServerHealth, type ServerRecord } from '#core/agent/servers';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { SettingModule } from '#core/setting/SettingModule';
import { TouchType } from '#engine/input/EventTouch';
import { TouchDispatcher } from '#engine/input/TouchDispatcher';
import { Node } from '#engine/scene/Node';
import { HttpMgr } from '#extension/http/HttpMgr';
import { SocketStatusType } from '#extension/socket/SocketEventType';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { Protocol } from '#proxy/define/Protocol';
import { LoginR_Login_S2C } from '#proxy/proto/LoginProto';
import { BagProxy } from '#proxy/proxy/BagProxy';
import { clock } from '#runtime/Clock';
import { forgetSingles } from '#runtime/single';
import { TimeMgr } from '#runtime/TimeMgr';
import { writeReply } from '#server/socket/frames';
import { muteLog } from '../../muteLog';

const server = { s_id: 3, area: 3, list_name: 'A', s_ip: 'a', sPort: 1 } as ServerRecord;
/** Error code of a server that doesn't accept the account. */
const WRONG_SERVER = 10462;
let sockets: { readyState: number; url: string; onopen?: () => void; send(): void; close(): void }[];

beforeEach(() => {
  clock.takeOver();
  forgetSingles();
  muteLog();
  vi.spyOn(SDKMgr.Ins, 'nodeRecord').mockReturnValue();
  vi.spyOn(SDKMgr.Ins, 'customReportError').mockReturnValue();
  sockets = [];
  SocketMgr.Ins.openSocket = (url) => {
    sockets.push({ readyState: 0, url, send() {}, close() {} });
    return sockets.at(-1) as never;
  };
  AgentMgr.Ins.selectServer = server;
  AgentMgr.Ins.connectLoginServer();
  SocketMgr.Ins.testClose();
});
afterEach(() => {
  AgentMgr.Ins.manualClose();
  vi.restoreAllMocks();
});

it.each([
  ['nothing else happens', () => {}, 2],
  [
    'other code has reconnected meanwhile',
    () => {
      SocketMgr.Ins.reconnect();
      Object.assign(sockets[1] as object, { readyState: 1 });
      sockets[1]?.onopen?.();
    },
    2,
  ],
  ['the game restarts meanwhile', () => AgentMgr.Ins.clear(), 1],
  ['the connection was closed on purpose', () => AgentMgr.Ins.manualClose(), 1],
])('a lost connection is opened again after 2 s, once at most: %s', (_name, meanwhile, count) => {
  meanwhile();
  TimeMgr.Ins.onUpdate(3);
  expect(sockets.length).toBe(count);
});

it('a double tap sends one request only, also after the login has replaced the connection', () => {
  const root = new Node('root');
  root.setSize(720, 1280);
  root.becomeRoot();
  UIMgr.Ins.init(root, '', 720, 1280);
  AgentMgr.Ins.connectLoginServer();
  Object.assign(sockets.at(-1) as object, { readyState: 1 });
  const sell = vi.fn(() => BagProxy.Ins.SellPropRequest({ code: sell.mock.calls.length, num: 1 }));
  root.on(TouchType.TOUCH_END, sell);
  const touches = new TouchDispatcher(() => root);
  for (let taps = 0; taps < 2; taps++) {
    touches.begin(1, { x: 0, y: 0 });
    touches.end(1, { x: 0, y: 0 });
  }
  expect(sell).toHaveBeenCalledTimes(1);
});

it('another server lets the player in after the game server before has failed, which leaves replies held back', () => {
  SocketMgr.Ins.isHookMsg = true;
  AgentMgr.Ins.swicthServer();
  Object.assign(sockets.at(-1) as object, { readyState: 1 });
  sockets.at(-1)?.onopen?.();
  const { module, cmd } = Protocol.infoOf(new LoginR_Login_S2C());
  const reply = { module, cmd, ssid: 1, payload: new Uint8Array(), compressed: false };
  for (const frame of writeReply(reply)) SocketMgr.Ins.receive(frame);
  expect(AgentMgr.Ins.loginStatus).toBe(SocketStatusType.LOGIN_LOGIN_SUCCESS);
});

describe('the chosen server', () => {
  const agent = () => AgentMgr.Ins;
  const [first, second] = [7, 8].map((s_id): ServerRecord => ({ ...server, s_id }));
  let own: ServerRecord[] | undefined;

  beforeEach(() => {
    vi.spyOn(AgentConfig.Ins, 'getHost').mockReturnValue('http://a');
    vi.spyOn(HttpMgr.Ins, 'get').mockImplementation((_host, done) => {
      done?.(undefined, JSON.stringify(own ? { success: 0, svrListT: own } : {}));
    });
  });

  /** Logs an account in, or fails without `servers`. Returns the server that is selected then. */
  const enter = (account: string, servers?: ServerRecord[]) => {
    own = servers;
    agent().login(account);
    return agent().selectServer?.s_id;
  };
  const choose = (atOnce: boolean) => {
    agent().selectServer = second;
    agent().swicthServer(atOnce);
  };

  it('isn’t used for another account that logs in after a failure', () => {
    enter('anna', [first]);
    choose(false);
    expect(enter('anna', [first])).toBe(8);
    choose(false);
    enter('anna');
    expect(enter('bella', [first])).toBe(7);
  });

  it('can’t be chosen for the account before while the next one isn’t logged in', () => {
    enter('anna', [first]);
    enter('bella');
    agent().getServerList();
    const lists = vi
      .mocked(HttpMgr.Ins.get)
      .mock.calls.filter(([, , params]) => params?.get('action') === 'get_AllServerList');
    expect(lists).toEqual([]);
  });

  it.each([true, false])('stays chosen if the connection fails, unless it is down for long: %s', (atOnce) => {
    enter('anna', [first]);
    choose(atOnce);
    const tries = Array.from({ length: 4 }, () => {
      const chosen = enter('anna', [first]);
      agent().connectLoginServer();
      SocketMgr.Ins.testClose();
      return chosen;
    });
    expect(tries).toEqual([8, 8, 8, 7]);
  });

  it('is shown as under maintenance if that has begun since it was chosen', () => {
    enter('anna', [first, second]);
    choose(false);
    enter('anna', [first, { ...second, s_healthStatus: ServerHealth.Maintained }]);
    expect(agent().selectServer).toMatchObject({ s_id: 8, s_healthStatus: ServerHealth.Maintained });
  });

  it.each([
    ['stays chosen if only the token of a long session has expired', 10007, 8],
    ['is given up if it refuses the account', WRONG_SERVER, 7],
  ])('%s', (_what, err, expected) => {
    enter('anna', [first]);
    choose(true);
    refuse(err);
    expect(enter('anna', [first])).toBe(expected);
  });

  /** The last server refuses the account. Returns the address that the client connects to then. */
  const refuse = (err: number) => {
    vi.spyOn(SocketMgr.Ins, 'send').mockImplementation((_module, _cmd, _message, [answer] = []) =>
      (answer as (reply: object) => void)({ err }),
    );
    const socket = sockets.at(-1) as (typeof sockets)[0];
    socket.readyState = 1;
    socket.onopen?.();
    return sockets.at(-1)?.url;
  };
  const newest = [3, 4].map((s_id) => ({ ...server, s_id, s_ip: `new${s_id}`, s_healthStatus: 3 }));

  it('is replaced by each of the newest ones once while they refuse the account, but not for another reason', () => {
    vi.mocked(HttpMgr.Ins.get).mockImplementation((_host, done, params) => {
      const isList = params?.get('action') === 'get_AllServerList';
      done?.(undefined, JSON.stringify(isList ? newest : { success: 0, svrListT: [first] }));
    });
    agent().login('anna');
    agent().connectLoginServer();
    expect(refuse(10195)).toBe('ws://a:1');
    agent().connectLoginServer();
    const tried = [1, 2, 3].map(() => refuse(WRONG_SERVER));
    expect(tried).toEqual(['ws://new3:1', 'ws://new4:1', 'ws://new4:1']);
    agent().login('anna');
    expect(agent().selectServer?.s_id).toBe(7);
  });

  it('isn’t replaced if the player has chosen it while the newest ones were looked up', () => {
    enter('anna', [first]);
    agent().connectLoginServer();
    let showNewest = () => {};
    vi.mocked(HttpMgr.Ins.get).mockImplementation((_host, done, params) => {
      if (params?.get('action') === 'get_AllServerList')
        showNewest = () => done?.(undefined, JSON.stringify([...newest, second]));
    });
    refuse(WRONG_SERVER);
    choose(true);
    showNewest();
    expect(agent().selectServer?.s_id).toBe(8);
  });
});

describe('a slow reply', () => {
  let replies: (() => void)[];

  beforeEach(() => {
    replies = [];
    vi.spyOn(AgentConfig.Ins, 'getHost').mockReturnValue('http://a');
    vi.spyOn(HttpMgr.Ins, 'get').mockImplementation((_host, done, params) => {
      const game_uin = String(params?.get('username'));
      replies.push(() => done?.(undefined, JSON.stringify({ success: 0, game_uin, session_key: game_uin })));
    });
  });

  it('for an account that the player has left doesn’t replace the chosen one', () => {
    for (const account of ['anna', 'bella']) AgentMgr.Ins.login(account);
    for (const reply of replies.reverse()) reply();
    expect([AgentMgr.Ins.account, AgentMgr.Ins.session_key]).toEqual(['bella', 'bella']);
  });

  it.each([
    ['login', () => AgentMgr.Ins.login('anna')],
    ['registration', () => AgentMgr.Ins.register('anna')],
  ])('to a %s is ignored after the restart with which the player changes the account', (_what, ask) => {
    const remember = vi.spyOn(SettingModule.Ins, 'addAccountRecord');
    ask();
    AgentMgr.Ins.clear();
    replies[0]();
    expect([AgentMgr.Ins.account, remember.mock.calls]).toEqual(['', []]);
  });

  it('with the servers of one account doesn’t choose that of the next one, where the player would start anew', () => {
    const agent = AgentMgr.Ins;
    agent.account = 'anna';
    const answers: ((text: string) => void)[] = [];
    vi.mocked(HttpMgr.Ins.get).mockImplementation((_host, done) => {
      answers.push((text) => done?.(undefined, text));
    });
    agent.getPlayerServer();
    agent.getServerList();
    agent.login('bella');
    answers[2](JSON.stringify({ success: 0, svrListT: [{ ...server, s_id: 7 }] }));
    answers[0](JSON.stringify({ svrListT: [{ ...server, s_id: 8 }] }));
    answers[1](JSON.stringify([{ ...server, s_id: 9 }]));
    expect(agent.selectServer?.s_id).toBe(7);
  });
});

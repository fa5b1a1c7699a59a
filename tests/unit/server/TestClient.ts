import { WebSocket as NodeSocket } from 'ws';
import { RequestWaiter } from '#extension/socket/RequestWaiter';
import { SocketEventType } from '#extension/socket/SocketEventType';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { Protocol } from '#proxy/define/Protocol';
import * as BagProto from '#proxy/proto/BagProto';
import * as HangUpSystemProto from '#proxy/proto/HangUpSystemProto';
import * as LoginGameProto from '#proxy/proto/LoginGameProto';
import * as LoginProto from '#proxy/proto/LoginProto';
import * as PlayerInfoProto from '#proxy/proto/PlayerInfoProto';
import { md5 } from '#runtime/Digest';
import { settings } from './testSettings';

export { settings };

const files = [LoginProto, LoginGameProto, PlayerInfoProto, BagProto, HangUpSystemProto];
const messages = files.flatMap((file) => Protocol.of(file).messages);

type Reply = Record<string, unknown>;

/** A small client on the real transport, for tests of the protocol. */
export class TestClient {
  readonly socket = new SocketMgr();
  readonly pushes: object[] = [];
  errors: number[] = [];

  constructor(private readonly port: number) {
    this.socket.framePrefix = settings.framePrefix;
    this.socket.openSocket = (address) => new NodeSocket(address) as unknown as WebSocket;
  }

  /** Sends a request to the account and directory service. */
  async ask(action: string, values: Record<string, string | number> = {}): Promise<Reply> {
    const params: Record<string, string> = { action };
    for (const [name, value] of Object.entries(values)) params[name] = String(value);
    const text = Object.keys(params)
      .sort()
      .map((name) => `${name}=${params[name]}`)
      .join('&');
    const query = new URLSearchParams({ ...params, sign: md5(text + settings.signKey) });
    const response = await fetch(`http://127.0.0.1:${this.port}/game_api?${query}`);
    return (await response.json()) as Reply;
  }

  /** Opens a connection; any earlier one is closed. */
  async connect(path = ''): Promise<void> {
    const { socket, pushes, errors } = this;
    const Launcher = class {
      init(): void {
        for (const { module, cmd, name, type } of messages) {
          const onPush = name.endsWith('P') ? (message: object) => pushes.push(message) : undefined;
          socket.register(module, cmd, name, type, undefined, onPush, false, true);
        }
      }
    };
    const ErrorParser = class {
      error(_module: number, _cmd: number, err: number): void {
        errors.push(err);
      }
    };
    socket.close();
    socket.init(`ws://127.0.0.1:${this.port}${path}`, Launcher, ErrorParser);
    socket.clearListeners();
    await new Promise<void>((resolve, reject) => {
      socket.addListener(SocketEventType.Connected, resolve);
      socket.addListener(SocketEventType.ConnectFail, () => reject(new Error('No connection')));
      socket.connect();
    });
  }

  /** Sends a request and returns its reply, also a refusal. */
  send(message: object, values: object = {}): Promise<Reply> {
    const { module, cmd } = Protocol.infoOf(message);
    return new Promise((resolve, reject) => {
      const fail = (failure: { reason: string; err?: number }) =>
        failure.err ? resolve({ err: failure.err }) : reject(new Error(failure.reason));
      const waiter = new RequestWaiter(resolve as never, fail);
      this.socket.send(module, cmd, Object.assign(message, values), [waiter]);
    });
  }

  /** Logs in at the login server. */
  async enterLogin(account: string, token: string): Promise<Reply> {
    await this.connect();
    const { clientPassword: clientPasswd } = settings;
    return this.send(new LoginProto.Login_Login_C2S(), {
      username: account,
      token,
      clientPasswd,
      serverId: 3,
    });
  }

  /** Logs in at the game server, with the role that the login server returned. */
  async enter(account: string, { playerId, sessionkey }: LoginProto.Role_Login_S2C): Promise<Reply> {
    await this.connect('/game');
    return this.send(new LoginGameProto.LoginGame_LoginGame_C2S(), { name: account, playerId, sessionkey });
  }

  /** Logs in at both servers; returns the role. */
  async play(account: string, password = account): Promise<LoginProto.Role_Login_S2C> {
    const { token } = await this.ask('login', { username: account, password });
    const { role } = await this.enterLogin(account, String(token));
    await this.enter(account, role as LoginProto.Role_Login_S2C);
    return role as LoginProto.Role_Login_S2C;
  }
}

import { GameMgr } from '#core/manager/GameMgr';
import { ReportType } from '#core/sdk/ReportType';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { ServerClock } from '#core/utils/time/ServerClock';
import { TimerManager } from '#core/utils/time/TimerManager';
import { HttpMgr } from '#extension/http/HttpMgr';
import { maskSecrets } from '#extension/socket/maskSecrets';
import { SocketEventType, SocketStatusType } from '#extension/socket/SocketEventType';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { LoginProxies } from '#proxy/LoginProxies';
import { ProxyErrorParser } from '#proxy/ProxyErrorParser';
import { LoginGame_LoginGame_C2S, type LoginGameR_LoginGame_S2C } from '#proxy/proto/LoginGameProto';
import { Login_Login_C2S, type LoginR_Login_S2C } from '#proxy/proto/LoginProto';
import { LoginGameProxy } from '#proxy/proxy/LoginGameProxy';
import { LoginProxy } from '#proxy/proxy/LoginProxy';
import { LogMgr } from '#runtime/LogMgr';
import { readJson } from '#runtime/readJson';
import { Timers } from '#runtime/Timers';
import type { Account } from './Account';
import { AgentEventType, type LoginRefusal } from './AgentEventType';
import { LoginStageType } from './LoginStageType';
import { proofs } from './proofs';
import type { ServerChoice } from './ServerChoice';

const RETRIES = 3;
/** Seconds. */
const RETRY_DELAY = 2;
const CODE_VERSION = '1.0.0.0';
/** Error code: the chosen server doesn't accept the account. The newest one may do so. */
const WRONG_SERVER = 10462;
const LOGIN_TAG = 'LoginRequestTimeout';
const GAME_LOGIN_TAG = 'LoginGameRequestMsgTimeout';

/** One of the two servers that a login connects to. */
interface Target {
  url(): string;
  node: ReportType;
  connected(): void;
  failed(): void;
  closed(): void;
  timeout: { tag: string; log: string; resend(): void; giveUp(): void };
}

/** Logs the player into the chosen server: connects to the login server first, then to the game server. */
export class ServerLogin {
  private retries = RETRIES;
  /** Timer of the next retry. A new connection cancels it. */
  private readonly timers = new Timers(this);
  private target: Target | undefined;

  constructor(
    private readonly account: Account,
    private readonly servers: ServerChoice,
  ) {}

  connectLoginServer(): void {
    this.account.reach(LoginStageType.CollectLoginServer);
    this.start(this.loginServer);
  }

  connectGameServer(): void {
    this.account.reach(LoginStageType.CollectGameServer);
    this.start(this.gameServer);
  }

  manualClose(): void {
    this.cancelRetry();
    UIMgr.Ins.close('NetRecontentView');
    GameMgr.Ins.stopPingSche();
    SocketMgr.Ins.clearListeners();
    SocketMgr.Ins.close();
  }

  private readonly loginServer: Target = {
    url: () => {
      const { s_ip, sPort } = this.account.selectServer ?? { s_ip: '', sPort: '' };
      return `${HttpMgr.Ins.isHttps ? 'wss' : 'ws'}://${s_ip}:${sPort}`;
    },
    node: ReportType.RequireConnectLoginServer,
    connected: () => {
      SDKMgr.Ins.nodeRecord(ReportType.ConnectLoginServerSucc);
      this.account.log('登陆服Socket连接成功');
      this.sendLogin();
    },
    failed: () => this.loginError(LoginStageType.CollectLoginSocketFaild),
    closed: () => this.loginError(LoginStageType.CollectLoginSocketErr),
    timeout: {
      tag: LOGIN_TAG,
      log: '连接登录服超时，2s后重试',
      resend: () => this.sendLogin(),
      giveUp: () => {
        this.account.reach(LoginStageType.CollectLoginTimeout);
        this.account.dispatchEvent(AgentEventType.LoginLoginError, { errorMsg: 'LoginRTimeout' });
      },
    },
  };

  private readonly gameServer: Target = {
    url: () => {
      const role = this.account.loginR?.role;
      return HttpMgr.Ins.isHttps ? `wss://${role?.sGameUrl}` : `ws://${role?.gameUrl}`;
    },
    node: ReportType.RequireConnectGameServer,
    connected: () => {
      SDKMgr.Ins.nodeRecord(ReportType.ConnectGameServerSucc);
      this.account.loginStatus = SocketStatusType.LOGIN_LOGIN_SUCCESS;
      this.sendGameLogin();
    },
    failed: () => this.gameError(LoginStageType.CollectGameSocketFaild),
    closed: () => this.gameError(LoginStageType.CollectGameSocketErr),
    timeout: {
      tag: GAME_LOGIN_TAG,
      log: '连接游戏服超时，2s后重试',
      resend: () => this.sendGameLogin(),
      giveUp: () => {
        this.account.reach(LoginStageType.CollectGameTimeout);
        this.account.dispatchEvent(AgentEventType.LoginGameError);
      },
    },
  };

  private start(target: Target): void {
    this.target = target;
    this.retries = RETRIES;
    this.connect();
  }

  private connect(): void {
    const { target } = this;
    if (!target) return;
    this.cancelRetry();
    const socket = SocketMgr.Ins;
    socket.close();
    SDKMgr.Ins.nodeRecord(target.node);
    socket.framePrefix = proofs.framePrefix;
    socket.init(target.url(), LoginProxies, ProxyErrorParser);
    socket.clearListeners();
    socket.addListener(SocketEventType.Connected, this.onConnected, this);
    socket.addListener(SocketEventType.ConnectFail, this.onConnectFail, this);
    socket.addListener(SocketEventType.Close, this.onClose, this);
    socket.addListener(SocketEventType.MsgTimeout, this.onTimeout, this);
    socket.addListener(SocketEventType.ErrorMsg, this.onSocketError, this);
    // If the game server has failed, the player may go to another login server while replies are still held back.
    for (const { module, loginReply } of [LoginProxy.Ins, LoginGameProxy.Ins]) {
      socket.setIgnoreHook(module, loginReply);
    }
    socket.isEntering = target === this.gameServer;
    socket.connect();
  }

  private onConnected(): void {
    // Another caller may have opened the connection, which a pending retry would close.
    this.cancelRetry();
    this.retries = RETRIES;
    this.target?.connected();
  }

  private onConnectFail(): void {
    const { target } = this;
    if (!target) return;
    const server = target === this.loginServer ? '登录服' : '游戏服';
    const log = `${server}Socket链接失败， 2s后重试 ${target.url()}`;
    this.retry(log, () => this.connect(), target.failed);
  }

  private onClose(): void {
    this.cancelRetry();
    this.target?.closed();
  }

  /** Retries the login's own request. Timeouts of other requests are handled by their callers. */
  private onTimeout(_sender: SocketMgr, [args]: [unknown[]]): void {
    const timeout = this.target?.timeout;
    if (timeout && args?.[1] === timeout.tag) this.retry(timeout.log, timeout.resend, timeout.giveUp);
  }

  private onSocketError(_sender: SocketMgr, [title, detail]: [string, string]): void {
    SDKMgr.Ins.customReportError(title, detail ?? '');
  }

  /** Repeats an action after a while, or calls `giveUp` when no retries are left. */
  private retry(log: string, action: () => void, giveUp: () => void): void {
    if (this.retries <= 0) {
      giveUp();
      return;
    }
    this.retries--;
    LogMgr.log(log);
    this.cancelRetry();
    this.timers.after(RETRY_DELAY, action);
  }

  /** Cancels the retry that is due after a while. */
  cancelRetry(): void {
    this.timers.end();
  }

  private sendLogin(): void {
    const { account } = this;
    const message = new Login_Login_C2S();
    Object.assign(message, {
      username: account.account,
      osCode: Number(account.osCode) || 0,
      platform: account.platform,
      clientPasswd: proofs.clientPassword,
      token: account.tokenFromPhp,
      codeVersion: CODE_VERSION,
      deviceId: '',
      serverId: Number(account.selectServer?.area) || 0,
      unitServerId: String(account.selectServer?.s_id ?? ''),
      userAgent: JSON.stringify({ userAgent: 'test' }),
      subPlatform: account.subPlatform,
      recommendId: 0,
      recommendPlatform: '',
      ext: JSON.stringify(readJson(account.loginExtData)),
    });
    LoginProxy.Ins.LoginRequest(message, [(reply: LoginR_Login_S2C) => this.onLogin(reply), LOGIN_TAG]);
  }

  private onLogin(reply: LoginR_Login_S2C): void {
    const { account } = this;
    // Other errors, such as an expired token, say nothing about the server.
    if (!reply.err || reply.err === WRONG_SERVER) this.servers.endSwitch();
    if (reply.err > 0) {
      account.log('登录登录服异常', reply.err);
      SocketMgr.Ins.close();
      this.loginError(LoginStageType.CollectLoginServerFaild, { errorCode: reply.err });
      if (reply.err === WRONG_SERVER) this.servers.replaceRefused(() => this.connectLoginServer());
      return;
    }
    account.log('登录登录服成功', reply.role?.playerId);
    account.loginR = reply;
    account.log('玩家数据', maskSecrets(reply));
    if (reply.newRole) account.newRole = true;
    account.loginStatus = SocketStatusType.LOGIN_LOGIN_SUCCESS;
    account.loginTime = TimerManager.getServerTime();
    account.dispatchEvent(AgentEventType.LoginLoginSuccess, SocketStatusType.LOGIN_LOGIN_SUCCESS);
  }

  private sendGameLogin(): void {
    const { account } = this;
    const role = account.loginR?.role;
    const message = new LoginGame_LoginGame_C2S();
    Object.assign(message, {
      name: account.account,
      sessionkey: role?.sessionkey ?? '',
      deviceId: '',
      playerId: role?.playerId ?? 0,
      username: role?.name ?? '',
      codeVersion: CODE_VERSION,
    });
    SDKMgr.Ins.nodeRecord(ReportType.RequireLogin);
    const onReply = (reply: LoginGameR_LoginGame_S2C) => this.onGameLogin(reply);
    LoginGameProxy.Ins.LoginGameRequest(message, [onReply, GAME_LOGIN_TAG]);
  }

  private onGameLogin(reply: LoginGameR_LoginGame_S2C): void {
    const { account } = this;
    if (reply.err > 0) {
      SDKMgr.Ins.nodeRecord(ReportType.LoginFail);
      account.log('登录游戏服失败', reply.err);
      account.loginGameR = undefined;
      account.loginStatus = SocketStatusType.Error;
      account.reach(LoginStageType.CollectGameServerFaild);
      account.dispatchEvent(AgentEventType.LoginGameError, { errorCode: reply.err });
      return;
    }
    SDKMgr.Ins.nodeRecord(ReportType.LoginSucc);
    account.log('登录游戏服成功');
    account.loginGameR = reply;
    ServerClock.Ins.serverOpenDt = reply.serverOpenDt;
    GameMgr.Ins.updateTimeDValue(reply.sysDt, reply.timeZone);
    account.loginStatus = SocketStatusType.GAME_LOGIN_SUCCESS;
    SocketMgr.Ins.letIn(() =>
      account.dispatchEvent(AgentEventType.LoginGameSuccess, SocketStatusType.GAME_LOGIN_SUCCESS),
    );
  }

  private loginError(stage: LoginStageType, why?: LoginRefusal): void {
    this.account.loginStatus = SocketStatusType.Error;
    this.account.reach(stage);
    this.account.dispatchEvent(AgentEventType.LoginLoginError, why);
  }

  private gameError(stage: LoginStageType): void {
    this.account.loginStatus = SocketStatusType.Error;
    this.account.dispatchEvent(AgentEventType.LoginGameError);
    this.account.reach(stage);
  }
}

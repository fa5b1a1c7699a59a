import { above } from '#core/above';
import { AgentConfig } from '#core/agent/AgentConfig';
import { AgentEventType } from '#core/agent/AgentEventType';
import { AgentMgr } from '#core/agent/AgentMgr';
import { hostPage } from '#core/agent/HostAgent';
import { canRestart, LoginStageType } from '#core/agent/LoginStageType';
import { ServerHealth } from '#core/agent/servers';
import { PerformType } from '#core/constant/ClientEnum';
import { GameMgr } from '#core/manager/GameMgr';
import { ReportType } from '#core/sdk/ReportType';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { SocketEventType, SocketStatusType } from '#extension/socket/SocketEventType';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { fetchView } from '#framework/view/fetchView';
import { PopMgr } from '#framework/view/PopMgr';
import { UIEventType, UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { findViewRef } from '#framework/view/viewRef';
import { NetRecontentView } from '#module/net/views';
import type { GetLoginGameCommonInfoR_LoginGame_S2C } from '#proxy/proto/LoginGameProto';
import { LoginGameProxy } from '#proxy/proxy/LoginGameProxy';
import { clock } from '#runtime/Clock';
import { Hearing } from '#runtime/Hearing';
import { i18n } from '#runtime/i18n';
import { Listener } from '#runtime/Listener';
import { single } from '#runtime/single';
import { TimeMgr } from '#runtime/TimeMgr';
import { askNotice } from './askNotice';
import { GameLanguage } from './GameLanguage';
import { type LoginMgrEvents, LoginMgrEventType } from './LoginMgrEventType';
import { randomName } from './randomName';
import { TableFiles } from './TableFiles';
import {
  LoginEmptyView,
  LoginView,
  MaintainedTipsDialogView,
  NoticeBoardPanel,
  SplashScreenView,
} from './views';

const RETRIES = 3;
const SPLASH_TIME = 2.5;
const FINISH_AFTER = 1;
const COMMON_INFO_TAG = 'GetLoginGameCommonInfoRequest';

/** Views that a channel may show in place of the login screen, by the value of its switch. */
export const FakeGameConfig: Record<string, string> = {};

/** Takes the client from its start to a logged-in game, stage by stage. */
export class LoginMgr extends Listener<LoginMgrEvents> {
  static get Ins(): LoginMgr {
    return single(LoginMgr);
  }

  /** Handed in: what else is set up once the first tables are there. */
  readonly onPreloadParsed: (() => void)[] = [];
  /** The choice to play without the tutorial, which asks for it. */
  skipGuide = false;
  /** Handed in: brings the game's code, without which its server must not speak. */
  loadGame: (() => Promise<void>) | undefined;
  private readonly hearing = new Hearing(this);
  private isParsed = false;
  private stage = LoginStageType.InitGame;
  /** From the start until the game's main screens are open. */
  private isUnderway = false;
  /** The account is logged in, and it isn't known yet where it plays. */
  private seeksServer = false;
  /** The last account that the directory has let in: a restart needn't ask the platform for it again. */
  private knownAccount = '';
  /** The account was made a moment ago. */
  private isNewcomer = false;
  /** An account that the directory had lost is made anew once in a run. */
  private renewed = '';
  /** The game's files are on their way. */
  private isLoading = false;
  private commonInfoRetries = RETRIES;
  /** Counts the starts: what an earlier one still waits for concerns nobody any more. */
  private run = 0;
  private readonly language = new GameLanguage();
  private readonly tables = new TableFiles();

  get loginStageType(): LoginStageType {
    return this.stage;
  }
  set loginStageType(stage: LoginStageType) {
    this.stage = stage;
    // Its token may be too old: the next try fetches a new one.
    if (stage === LoginStageType.CollectLoginServerFaild) this.knownAccount = '';
    // At the very first start nothing is open yet that could show a failure and take the tap.
    if (this.isUnderway && canRestart(stage) && !UIMgr.Ins.isOpen(LoginView)) {
      UIMgr.Ins.open(LoginView, UILayerType.View);
    }
    this.dispatchEvent(LoginMgrEventType.StageChanged, stage);
  }

  /** Whether the main tables are there. */
  get parseConfigDone(): boolean {
    return this.isParsed;
  }

  /** At the first start, at every retry from a failure, and at every restart of the game. */
  start(): void {
    this.run++;
    this.isUnderway = true;
    this.seeksServer = false;
    this.addEvent();
    this.isParsed = false;
    this.isLoading = false;
    // Replies that the last try held back belong to a game that nobody entered.
    SocketMgr.Ins.close();
    SocketMgr.Ins.isHookMsg = false;
    SDKMgr.Ins.clearCache();
    if (!AgentConfig.Ins.agent?.SplashScreenAdvice) {
      this.initSdk();
      return;
    }
    const end = () => {
      UIMgr.Ins.close(SplashScreenView);
      this.initSdk();
    };
    const begin = this.inThisRun(() => {
      UIMgr.Ins.open(SplashScreenView, UILayerType.View);
      // A device that is busy with the game's code draws few frames, and they would count as time.
      clock.after(SPLASH_TIME * 1000, this.inThisRun(end));
    });
    // What it says stands among the other texts of a language.
    if (this.language.choose()) this.language.load(begin);
    else begin();
  }

  /** While the player reads, the processor has nothing else to do. Before, it would delay the first picture. */
  private loadUnderSplash(): void {
    for (const view of [LoginView, LoginEmptyView, NoticeBoardPanel]) void fetchView(view);
    // Whatever fails is asked for again once it is needed.
    this.loadGame?.().catch(() => {});
  }

  /** Each counts once, however often the login starts. */
  addEvent(): void {
    const agent = AgentMgr.Ins;
    const { hearing } = this;
    hearing.hear(agent, AgentEventType.AgentConfigAllLoadDone, this.onChannelReady);
    hearing.hear(agent, AgentEventType.RegisterSuccess, this.onRegistered);
    hearing.hear(agent, AgentEventType.RegisterFaild, this.onNotRegistered);
    hearing.hear(agent, AgentEventType.LoginPhpSuccess, this.onAccountLoggedIn);
    hearing.hear(agent, AgentEventType.LoginPhpFaild, this.onNotLoggedIn);
    hearing.hear(agent, AgentEventType.GetLastLoginAccountInfoSuccess, this.onServersKnown);
    hearing.hear(agent, AgentEventType.GetAllServerListSuccess, this.onAllServersKnown);
    hearing.hear(agent, AgentEventType.GetServerListFaild, this.onNoServerList);
    hearing.hear(agent, AgentEventType.LoginLoginSuccess, this.onLoginServerDone);
    hearing.hear(agent, AgentEventType.LoginGameSuccess, this.onGameServerDone);
    hearing.hear(UIMgr.Ins, UIEventType.OpenAnimationDone, this.onViewOpened);
    hearing.hear(UIMgr.Ins, UIEventType.OpenFailed, this.onViewFailed);
    hearing.hear(this, LoginMgrEventType.EnterMainGame, this.openLoginView);
  }

  removeEvent(): void {
    this.hearing.end();
    SocketMgr.Ins.removeListener(SocketEventType.MsgTimeout, this.onTimeout, this);
  }

  /** The same action, unless the login has started again meanwhile. */
  private inThisRun<A extends unknown[]>(action: (...values: A) => void): (...values: A) => void {
    const { run } = this;
    return (...values) => {
      if (run === this.run) action(...values);
    };
  }

  private initSdk(): void {
    SDKMgr.Ins.sdkInit(() => {
      AgentConfig.Ins.init();
      AgentMgr.Ins.init();
      AgentMgr.Ins.loginStatus = SocketStatusType.Init;
      this.loginStageType = LoginStageType.InitGame;
    });
  }

  private onChannelReady(): void {
    if (this.language.choose()) this.LoadLangConifg(() => this.openFirstView());
    else this.openFirstView();
  }

  LoadLangConifg(done: () => void): void {
    this.language.load(this.orFail(LoginStageType.LoadLangConfigFaild, done));
  }

  private orFail(failure: LoginStageType, done: () => void): (isLoaded: boolean) => void {
    return this.inThisRun((isLoaded) => {
      if (isLoaded) done();
      else this.loginStageType = failure;
    });
  }

  private openFirstView(): void {
    const view = FakeGameConfig[SDKMgr.Ins.getPerformConfig(PerformType.FakeGame, '')];
    if (view && !hostPage.urlKV?.blockGuideGame) UIMgr.Ins.open(view, UILayerType.View);
    else this.openLoginView();
  }

  /** Also when it is open: at a retry the view goes through the login again. */
  private openLoginView(): void {
    SDKMgr.Ins.nodeRecord(ReportType.LoadLoginView);
    UIMgr.Ins.open(LoginView, UILayerType.View);
    UIMgr.Ins.open(LoginEmptyView, UILayerType.View);
  }

  /** The login view asks at each opening. */
  LoadPreloadConifg(done: () => void): void {
    const onLoaded = () => {
      for (const step of this.onPreloadParsed) step();
      this.tables.fetchMain();
      done();
    };
    this.tables.loadPreload(this.orFail(LoginStageType.LoadPreLoadConfigFaild, onLoaded));
  }

  doLogin(): void {
    if (!AgentConfig.Ins.loadAgentSucc) return;
    const agent = AgentMgr.Ins;
    if (AgentConfig.Ins.useThirdSystem) {
      if (agent.account && agent.account === this.knownAccount) {
        agent.loginStatus = SocketStatusType.PHP_LOGIN_SUCCESS;
        this.loginStageType = LoginStageType.DoLoginSucc;
        agent.dispatchEvent(AgentEventType.LoginPhpSuccess, agent.account);
      } else {
        this.loginStageType = LoginStageType.DoLogin;
        SDKMgr.Ins.sdk.login();
      }
      return;
    }
    const account = agent.getLastLoginAccount();
    if (account) {
      this.loginStageType = LoginStageType.DoLogin;
      agent.login(account);
    } else {
      this.loginStageType = LoginStageType.DoRegister;
      agent.register(randomName(12), randomName(24));
    }
  }

  private onRegistered(account: string): void {
    this.isNewcomer = true;
    this.loginStageType = LoginStageType.DoLogin;
    AgentMgr.Ins.login(account);
  }

  private onNotRegistered(_account: string, refusal: string): void {
    PopMgr.Ins.show(refusal || i18n('注册失败'));
    // The next tap tries again, a new player under a new name.
    this.loginStageType = LoginStageType.DoLoginFail;
  }

  /** The directory has lost an own account: it gets the account anew, and the player keeps his name there. */
  private onNotLoggedIn(refusal: string, account: string): void {
    if (AgentConfig.Ins.useThirdSystem || !refusal || account === this.renewed) return;
    this.renewed = account;
    this.loginStageType = LoginStageType.DoRegister;
    AgentMgr.Ins.register(account, above.accounts.passwordOf(account));
  }

  private onAccountLoggedIn(): void {
    if (!this.isNewcomer) PopMgr.Ins.show(i18n('登录成功，欢迎回来'));
    this.isNewcomer = false;
    SDKMgr.Ins.nodeRecord(ReportType.PhpLoginSucc);
    this.knownAccount = AgentMgr.Ins.account;
    this.seeksServer = !AgentMgr.Ins.selectServer;
    if (this.seeksServer) AgentMgr.Ins.getPlayerServer();
    else this.dispatchEvent(LoginMgrEventType.GetServerListSucceed);
  }

  private onServersKnown(): void {
    this.log('拉取服务器列表成功', AgentMgr.Ins.allServerData);
    // A new account has played nowhere: the whole list has a server for it.
    if (!AgentMgr.Ins.selectServer && this.seeksServer) AgentMgr.Ins.getServerList();
    else this.endSearch();
  }

  private endSearch(): void {
    this.seeksServer = false;
    this.dispatchEvent(LoginMgrEventType.GetServerListSucceed);
  }

  private onAllServersKnown(): void {
    if (this.seeksServer) {
      this.endSearch();
      return;
    }
    if (this.stage !== LoginStageType.CollectLoginServerFaild) return;
    // The login server doesn't take the account where it has played: the newest one may.
    const agent = AgentMgr.Ins;
    this.log('拉取所有服务器列表成功', agent.allServerData);
    if (agent.recommendServer.length) {
      agent.selectServer = agent.recommendServer[0];
      agent.swicthServer();
    } else PopMgr.Ins.show(i18n('没有最新服'));
  }

  private onNoServerList(): void {
    const text = i18n('获取服务器列表失败，请检查网络！');
    PopMgr.Ins.show(text);
    this.logError(text);
    if (!this.seeksServer) return;
    this.seeksServer = false;
    this.loginStageType = LoginStageType.DoLoginFail;
  }

  /** Connects to the selected server, unless there is none or it is under maintenance. */
  doConnectServer(): void {
    const server = AgentMgr.Ins.selectServer;
    if (!server) {
      PopMgr.Ins.show(i18n('缺少有效的服务器信息！'));
      // A tap looks for one anew.
      this.loginStageType = LoginStageType.DoLoginFail;
      this.dispatchEvent(LoginMgrEventType.unselectedServer);
    } else if (Number(server.s_healthStatus) === ServerHealth.Maintained) {
      askNotice(this.inThisRun((notice) => this.tellOfMaintenance(notice)));
    } else AgentMgr.Ins.connectLoginServer();
  }

  private tellOfMaintenance(notice: string | undefined): void {
    UIMgr.Ins.open(MaintainedTipsDialogView, UILayerType.View, {
      tipStr: notice ?? i18n('正在维护中！！！'),
      comfirmCB: () => GameMgr.Ins.restart(),
      isClickMaskerToClose: false,
    });
    // Whoever says no may still come back with a tap.
    this.loginStageType = LoginStageType.DoLoginFail;
    this.dispatchEvent(LoginMgrEventType.Maintained);
  }

  private onLoginServerDone(): void {
    this.log('登录服登录成功');
    UserCacheMgr.Ins.login(String(AgentMgr.Ins.loginR?.role?.playerId ?? ''));
    if (!this.loadGame) {
      AgentMgr.Ins.connectGameServer();
      return;
    }
    this.loadGame().then(
      this.inThisRun(() => AgentMgr.Ins.connectGameServer()),
      this.inThisRun((error: unknown) => {
        this.logError('The game itself never came', error);
        this.loginStageType = LoginStageType.PreLoadGameResFaild;
      }),
    );
  }

  /** Also when a line that broke on the way has come back by itself. */
  private onGameServerDone(): void {
    if (this.stage === LoginStageType.StartGame) return;
    if (this.isParsed) {
      // Whatever the old line was asked is lost.
      this.getLoginGameCommonInfo();
      return;
    }
    if (this.isLoading) return;
    this.isLoading = true;
    this.dispatchEvent(LoginMgrEventType.LoginGameServerSucceed);
    this.startLoadResourceBundle();
  }

  startLoadResourceBundle(left = RETRIES): void {
    this.logTime('开始加载resources');
    SDKMgr.Ins.nodeRecord(ReportType.LoadResourceBundle);
    this.loginStageType = LoginStageType.PreLoadGameRes;
    const onLoaded = (error: unknown) => {
      this.logTime('开始加载config');
      if (!error) {
        SDKMgr.Ins.nodeRecord(ReportType.LoadResourceBundleSucc);
        this.LoadConifg();
      } else if (left > 0) this.startLoadResourceBundle(left - 1);
      else this.loginStageType = LoginStageType.PreLoadGameResFaild;
    };
    ResourceManager.sInstance.loadBundle('resources', this.inThisRun(onLoaded));
  }

  LoadConifg(): void {
    const onStage = this.inThisRun((stage: LoginStageType) => {
      if (stage === LoginStageType.LoadConfigZip) this.logTime('开始解析config');
      this.loginStageType = stage;
    });
    this.tables.loadMain(
      onStage,
      this.orFail(LoginStageType.LoadConfigFaild, () => this.parserConfigDoneHandler()),
    );
  }

  private parserConfigDoneHandler(): void {
    this.logTime('解析config结束');
    SDKMgr.Ins.nodeRecord(ReportType.ParseConfigDone);
    this.loginStageType = LoginStageType.GetGameData;
    this.isParsed = true;
    // Hands over what has waited for the tables.
    SocketMgr.Ins.isHookMsg = false;
    SocketMgr.Ins.addListener(SocketEventType.MsgTimeout, this.onTimeout, this);
    this.commonInfoRetries = RETRIES;
    this.getLoginGameCommonInfo();
  }

  private getLoginGameCommonInfo(): void {
    if (!SocketMgr.Ins.isConnecting()) {
      SocketMgr.Ins.removeListener(SocketEventType.MsgTimeout, this.onTimeout, this);
      this.loginStageType = LoginStageType.GetGameDataSocketFaild;
      return;
    }
    const onReply = (reply: GetLoginGameCommonInfoR_LoginGame_S2C) => this.startLogic(reply);
    LoginGameProxy.Ins.GetLoginGameCommonInfoRequest([onReply, COMMON_INFO_TAG]);
  }

  private onTimeout(_sender: SocketMgr, [args]: [unknown[]]): void {
    if (args?.[1] !== COMMON_INFO_TAG) return;
    if (this.commonInfoRetries > 0) {
      this.commonInfoRetries--;
      this.getLoginGameCommonInfo();
      return;
    }
    SocketMgr.Ins.removeListener(SocketEventType.MsgTimeout, this.onTimeout, this);
    this.loginStageType = LoginStageType.GetGameDataTimeout;
  }

  startLogic(reply: GetLoginGameCommonInfoR_LoginGame_S2C): void {
    // A line that broke may bring a second answer.
    if (this.stage === LoginStageType.StartGame) return;
    if (reply.err) {
      this.loginStageType = LoginStageType.GetGameDataFaild;
      return;
    }
    SocketMgr.Ins.removeListener(SocketEventType.MsgTimeout, this.onTimeout, this);
    this.loginStageType = LoginStageType.StartGame;
    this.dispatchEvent(LoginMgrEventType.GetUserInfoSucceed, reply);
  }

  /** The login is over a second after the adventure screen and the main view are both open. */
  private onViewOpened(name: string): void {
    if (name === SplashScreenView.name) this.loadUnderSplash();
    if (name === LoginView.name) return;
    // One that is still on its way may never come.
    if (!UIMgr.Ins.getView('HangUpView') || !UIMgr.Ins.getView('MainView')) return;
    // A small game before the first battle, on channels that bring one. This client has no screen of that name.
    const hasGame = SDKMgr.Ins.getPerformConfig(PerformType.MinGame, 0) && !hostPage.urlKV?.blockGuideGame;
    // Its own opening comes by here too.
    if (hasGame && findViewRef('MinGameFull') && !UIMgr.Ins.isOpen('MinGameFull')) {
      UIMgr.Ins.open('MinGameFull', UILayerType.ExtGame);
    }
    TimeMgr.Ins.callLater(
      FINISH_AFTER,
      this.inThisRun(() => this.finish()),
    );
  }

  /** Without these nobody gets any further: the page itself offers to begin anew. */
  private onViewFailed(name: string): void {
    const needed = [LoginView.name, NoticeBoardPanel.name, 'HangUpView', 'MainView'];
    if (needed.includes(name)) hostPage.pageSign?.lost();
  }

  private finish(): void {
    this.isUnderway = false;
    this.dispatchEvent(LoginMgrEventType.StartGame);
    UIMgr.Ins.close(LoginEmptyView);
    this.removeEvent();
    // While there is a line to fetch it over.
    void fetchView(NetRecontentView);
  }

  private logTime(what: string): void {
    this.log(what, new Date(clock.now()).toString());
  }
}

above.login = {
  tell: (stage) => {
    LoginMgr.Ins.loginStageType = stage;
  },
  start: () => LoginMgr.Ins.start(),
  hasTables: () => LoginMgr.Ins.parseConfigDone,
};

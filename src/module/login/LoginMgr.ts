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
import { SettingModule } from '#core/setting/SettingModule';
import { releases } from '#core/stage/releases';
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
import { Attempts } from '#runtime/Attempts';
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
  UserCenterView,
} from './views';

const RETRIES = 3;
/** Seconds that the splash screen stays. */
const SPLASH_TIME = 2.5;
/** Seconds from the opening of the main screens to the end of the login. */
const FINISH_DELAY = 1;
const COMMON_INFO_TAG = 'GetLoginGameCommonInfoRequest';

/** Views that a channel may show in place of the login screen, by the value of its switch. */
export const FakeGameConfig: Record<string, string> = {};

/** Takes the client from its start to a logged-in game, stage by stage. */
export class LoginMgr extends Listener<LoginMgrEvents> {
  static get Ins(): LoginMgr {
    return single(LoginMgr);
  }

  /** Callbacks of other modules that run once the first tables are loaded. */
  readonly onPreloadParsed: (() => void)[] = [];
  /** Whether the player chose to skip the tutorial. */
  skipGuide = false;
  /** Loads the game's code, which must be there before the game server sends messages. Set by `Main`. */
  loadGame: (() => Promise<void>) | undefined;
  private readonly hearing = new Hearing(this);
  private isParsed = false;
  private stage = LoginStageType.InitGame;
  /** The account is logged in, and the look-up of its server isn't finished. */
  private seeksServer = false;
  /** The account that logged in last: a restart needn't ask the platform for it again. */
  private knownAccount = '';
  /** The account that was last registered again because the account server had lost it. */
  private reregistered = '';
  private isLoadingGame = false;
  private commonInfoRetries = RETRIES;
  private readonly starts = new Attempts();
  private readonly language = new GameLanguage();
  private readonly tables = new TableFiles();

  get loginStageType(): LoginStageType {
    return this.stage;
  }
  set loginStageType(stage: LoginStageType) {
    // Once the game has started, it restores a lost connection itself.
    if (this.stage === LoginStageType.StartGame) return;
    this.stage = stage;
    // The account's token may have expired: the next try fetches a new one.
    if (stage === LoginStageType.CollectLoginServerFaild) this.knownAccount = '';
    // The login view shows the failure and takes the tap for a retry. At the first start it may not be open yet.
    if (canRestart(stage)) {
      if (!UIMgr.Ins.isOpen(LoginView)) UIMgr.Ins.open(LoginView, UILayerType.View);
      // The login may have failed because of a new release.
      void releases.follow();
    }
    this.dispatchEvent(LoginMgrEventType.StageChanged, stage);
  }

  /** Whether the main tables are loaded. */
  get parseConfigDone(): boolean {
    return this.isParsed;
  }

  /** Begins the login: at the first start, at each retry after a failure and at each restart of the game. */
  start(): void {
    this.starts.begin();
    this.stage = LoginStageType.InitGame;
    this.seeksServer = false;
    AgentMgr.Ins.loginStatus = SocketStatusType.Init;
    this.addEvent();
    this.isParsed = false;
    this.isLoadingGame = false;
    // Closing drops the replies that the last try held back. Otherwise `isHookMsg` would deliver them now.
    SocketMgr.Ins.close();
    SocketMgr.Ins.isHookMsg = false;
    SDKMgr.Ins.clearCache();
    // The server may have been away for a new release, and the browser may have kept an old page.
    void releases.follow();
    if (!AgentConfig.Ins.agent?.SplashScreenAdvice) {
      this.initSdk();
      return;
    }
    const begin = this.starts.bind(() => {
      UIMgr.Ins.open(SplashScreenView, UILayerType.View);
      // Wall time, as `TimeMgr` counts each slow frame as 0.1 s at most. There are many while the game's code loads.
      clock.after(
        SPLASH_TIME,
        this.starts.bind(() => this.initSdk()),
      );
    });
    // The splash screen's text comes from the language's file, too.
    if (this.language.choose()) this.language.load(begin);
    else begin();
  }

  /** Prefetches views and the game's code while the player reads. Any earlier, this would delay the splash screen. */
  private prefetchDuringSplash(): void {
    for (const view of [LoginView, LoginEmptyView, NoticeBoardPanel]) void fetchView(view);
    // A failed load is repeated when the code is needed.
    this.loadGame?.().catch(() => {});
  }

  /** Called at each start of the login; `Hearing` adds each listener only once. */
  addEvent(): void {
    const agent = AgentMgr.Ins;
    const { hearing } = this;
    hearing.hear(agent, AgentEventType.StageReached, this.onStage);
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

  private onStage(stage: LoginStageType): void {
    this.loginStageType = stage;
  }

  removeEvent(): void {
    this.hearing.end();
    SocketMgr.Ins.removeListener(SocketEventType.MsgTimeout, this.onTimeout, this);
  }

  private initSdk(): void {
    SDKMgr.Ins.sdkInit(() => {
      AgentConfig.Ins.init();
      AgentMgr.Ins.init();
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
    return this.starts.bind((isLoaded) => {
      if (isLoaded) done();
      else this.loginStageType = failure;
    });
  }

  private openFirstView(): void {
    const view = FakeGameConfig[SDKMgr.Ins.getPerformConfig(PerformType.FakeGame, '')];
    if (view && !hostPage.urlKV?.blockGuideGame) UIMgr.Ins.open(view, UILayerType.View);
    else this.openLoginView();
  }

  /** Opens the login view again even if it is open: at a retry this repeats the whole login. */
  private openLoginView(): void {
    SDKMgr.Ins.nodeRecord(ReportType.LoadLoginView);
    UIMgr.Ins.open(LoginView, UILayerType.View);
    UIMgr.Ins.open(LoginEmptyView, UILayerType.View);
  }

  /** Loads the few tables that the login needs. The login view calls this each time it opens. */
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
        agent.takeSdkIds();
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
    this.loginStageType = LoginStageType.DoLogin;
    AgentMgr.Ins.login(account);
  }

  private onNotRegistered(account: string, refusal: string): void {
    // An account that the server still knows: its saved password is wrong. The next tap offers all accounts.
    if (refusal && account === this.reregistered) PopMgr.Ins.show(i18n('保存的密码不对，请选择其他账号'));
    // The next tap registers again, under another random name.
    else PopMgr.Ins.show(refusal || i18n('注册失败'));
    this.loginStageType = LoginStageType.DoLoginFail;
  }

  /**
   * Registers the account again, under its old name and password, if the account server has lost it. If that doesn't
   * help, as after damage to the saved password, the player can choose another account.
   */
  private onNotLoggedIn(refusal: string, account: string, isRefused: boolean): void {
    // Without a connection, neither would help.
    if (AgentConfig.Ins.useThirdSystem || !refusal || !isRefused) return;
    if (account === this.reregistered) {
      UIMgr.Ins.open(UserCenterView, UILayerType.View);
      return;
    }
    this.reregistered = account;
    this.loginStageType = LoginStageType.DoRegister;
    AgentMgr.Ins.register(account, SettingModule.Ins.getPassword(account));
  }

  private onAccountLoggedIn(): void {
    PopMgr.Ins.show(i18n('登录成功，欢迎回来'));
    SDKMgr.Ins.nodeRecord(ReportType.PhpLoginSucc);
    this.knownAccount = AgentMgr.Ins.account;
    this.seeksServer = !AgentMgr.Ins.selectServer;
    if (this.seeksServer) AgentMgr.Ins.getPlayerServer();
    else this.endSearch();
  }

  private onServersKnown(): void {
    this.log('拉取服务器列表成功', AgentMgr.Ins.allServerData);
    if (AgentMgr.Ins.selectServer) this.endSearch();
    // An account that has never played has no last server. The full list recommends one.
    else if (this.seeksServer) AgentMgr.Ins.getServerList();
  }

  private endSearch(): void {
    this.seeksServer = false;
    this.dispatchEvent(LoginMgrEventType.GetServerListSucceed);
  }

  private onAllServersKnown(): void {
    if (this.seeksServer) this.endSearch();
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
      // The next tap starts the login again, which looks for a server.
      this.loginStageType = LoginStageType.DoLoginFail;
      this.dispatchEvent(LoginMgrEventType.unselectedServer);
    } else if (Number(server.s_healthStatus) === ServerHealth.Maintained) {
      askNotice(this.starts.bind((notice) => this.tellOfMaintenance(notice)));
    } else AgentMgr.Ins.connectLoginServer();
  }

  private tellOfMaintenance(notice: string | undefined): void {
    UIMgr.Ins.open(MaintainedTipsDialogView, UILayerType.View, {
      tipStr: notice ?? i18n('正在维护中！！！'),
      comfirmCB: () => GameMgr.Ins.restart(),
    });
    // Once the dialog is closed without a restart, a tap on the login view still tries again.
    this.loginStageType = LoginStageType.DoLoginFail;
    this.dispatchEvent(LoginMgrEventType.Maintained);
  }

  private onLoginServerDone(): void {
    this.log('登录服登录成功');
    UserCacheMgr.Ins.login(String(AgentMgr.Ins.loginR?.role?.playerId ?? ''));
    // If the last try has failed, another player may follow without a restart.
    SDKMgr.Ins.clear();
    // Replies of the game server are held back until the data tables are loaded.
    if (!this.isParsed) SocketMgr.Ins.isHookMsg = true;
    if (!this.loadGame) {
      AgentMgr.Ins.connectGameServer();
      return;
    }
    this.loadGame().then(
      this.starts.bind(() => AgentMgr.Ins.connectGameServer()),
      this.starts.bind((error: unknown) => {
        this.logError("The game's code failed to load", error);
        this.loginStageType = LoginStageType.PreLoadGameResFaild;
      }),
    );
  }

  /** Also called when a connection that broke during the login has been restored. */
  private onGameServerDone(): void {
    if (this.stage === LoginStageType.StartGame) return;
    if (this.isParsed) {
      // The request of the broken connection is lost.
      this.getLoginGameCommonInfo();
      return;
    }
    if (this.isLoadingGame) return;
    this.isLoadingGame = true;
    this.dispatchEvent(LoginMgrEventType.LoginGameServerSucceed);
    this.startLoadResourceBundle();
  }

  startLoadResourceBundle(retries = RETRIES): void {
    this.logTime('开始加载resources');
    SDKMgr.Ins.nodeRecord(ReportType.LoadResourceBundle);
    this.loginStageType = LoginStageType.PreLoadGameRes;
    const onLoaded = (error: unknown) => {
      this.logTime('开始加载config');
      if (!error) {
        SDKMgr.Ins.nodeRecord(ReportType.LoadResourceBundleSucc);
        this.LoadConifg();
      } else if (retries > 0) this.startLoadResourceBundle(retries - 1);
      else this.loginStageType = LoginStageType.PreLoadGameResFaild;
    };
    ResourceManager.sInstance.loadBundle('resources', this.starts.bind(onLoaded));
  }

  LoadConifg(): void {
    const onStage = this.starts.bind((stage: LoginStageType) => {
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
    // Delivers the replies that had to wait for the tables.
    SocketMgr.Ins.isHookMsg = false;
    this.commonInfoRetries = RETRIES;
    this.getLoginGameCommonInfo();
  }

  private getLoginGameCommonInfo(): void {
    if (!SocketMgr.Ins.isConnecting()) {
      SocketMgr.Ins.removeListener(SocketEventType.MsgTimeout, this.onTimeout, this);
      this.loginStageType = LoginStageType.GetGameDataSocketFaild;
      return;
    }
    // Each new connection removes all listeners of the socket.
    SocketMgr.Ins.addListener(SocketEventType.MsgTimeout, this.onTimeout, this);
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
    // After a reconnect a second reply may come.
    if (this.stage === LoginStageType.StartGame) return;
    if (reply.err) {
      this.loginStageType = LoginStageType.GetGameDataFaild;
      return;
    }
    SocketMgr.Ins.removeListener(SocketEventType.MsgTimeout, this.onTimeout, this);
    this.loginStageType = LoginStageType.StartGame;
    // The view for a lost connection can't be loaded once the connection is lost.
    void fetchView(NetRecontentView);
    this.dispatchEvent(LoginMgrEventType.GetUserInfoSucceed, reply);
  }

  /** The login is over a second after the adventure screen and the main view are both open. */
  private onViewOpened(name: string): void {
    if (name === SplashScreenView.name) this.prefetchDuringSplash();
    // It stays until the next screen is there, which takes a while on a slow connection.
    else UIMgr.Ins.close(SplashScreenView);
    if (name === LoginView.name) return;
    // `getView` ignores views that are still loading, as their load may fail.
    if (!UIMgr.Ins.getView('HangUpView') || !UIMgr.Ins.getView('MainView')) return;
    // Some channels add a view with a mini game before the first battle. This client has none itself.
    const hasGame = SDKMgr.Ins.getPerformConfig(PerformType.MinGame, 0) && !hostPage.urlKV?.blockGuideGame;
    // The mini game's own opening calls this method, too.
    if (hasGame && findViewRef('MinGameFull') && !UIMgr.Ins.isOpen('MinGameFull')) {
      UIMgr.Ins.open('MinGameFull', UILayerType.ExtGame);
    }
    TimeMgr.Ins.callLater(
      FINISH_DELAY,
      this.starts.bind(() => this.finish()),
    );
  }

  /** The game can't go on without these views: if one fails to load, the page offers to reload. */
  private onViewFailed(name: string): void {
    const needed = [LoginView.name, NoticeBoardPanel.name, 'HangUpView', 'MainView'];
    if (needed.includes(name)) hostPage.pageSign?.lost();
  }

  private finish(): void {
    this.dispatchEvent(LoginMgrEventType.StartGame);
    UIMgr.Ins.close(LoginEmptyView);
    this.removeEvent();
  }

  private logTime(step: string): void {
    this.log(step, new Date(clock.now()).toString());
  }
}

import { ConfigParser, ConfigParserEventType } from '#config/ConfigParser';
import { LangParser } from '#config/LangParser';
import { PreloadConfigParser } from '#config/PreloadConfigParser';
import { AgentConfig } from '#core/agent/AgentConfig';
import { AgentEventType } from '#core/agent/AgentEventType';
import { AgentMgr } from '#core/agent/AgentMgr';
import { hostPage } from '#core/agent/HostAgent';
import { HostType } from '#core/agent/HostType';
import { ServerHealth } from '#core/agent/servers';
import { LanguageTypeMap2ConfigName, PerformType } from '#core/constant/ClientEnum';
import { LanguageType } from '#core/constant/LanguageType';
import { GameHttp } from '#core/http/GameHttp';
import { GameMgr } from '#core/manager/GameMgr';
import { ReportType } from '#core/sdk/ReportType';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { SocketEventType, SocketStatusType } from '#extension/socket/SocketEventType';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { BinaryReader } from '#framework/runtime/codec/BinaryReader';
import { QuickLZ } from '#framework/runtime/codec/QuickLZ';
import { Dictionary } from '#framework/runtime/Dictionary';
import { i18n, setGetCodeFun } from '#framework/runtime/i18n';
import { Listener } from '#framework/runtime/Listener';
import { readJson } from '#framework/runtime/readJson';
import { single } from '#framework/runtime/single';
import { TimeMgr } from '#framework/runtime/TimeMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { UIEventType, UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { SettingModule } from '#module/setting/SettingModule';
import type { GetLoginGameCommonInfoR_LoginGame_S2C } from '#proxy/proto/LoginGameProto';
import { LoginGameProxy } from '#proxy/proxy/LoginGameProxy';
import { DataFile } from './DataFile';
import { LoginMgrEventType } from './LoginMgrEventType';
import { LoginStageType } from './LoginStageType';
import { randomName } from './randomName';
import { LoginEmptyView, LoginView, MaintainedTipsDialogView, SplashScreenView } from './views';

const RETRIES = 3;
const SPLASH_TIME = 2.5;
const COMMON_INFO_TAG = 'GetLoginGameCommonInfoRequest';
/** No table file is longer than this once it is unpacked. */
const LONGEST_FILE = 256 << 20;

/** Views that a channel may show in place of the login screen, by the value of its switch. */
export const FakeGameConfig: Record<string, string> = {};

/** Takes the client from its start to a logged-in game, stage by stage. */
export class LoginMgr extends Listener {
  static get Ins(): LoginMgr {
    return single(LoginMgr);
  }

  /** Handed in: what else is set up once the preload tables are there. */
  readonly onPreloadParsed: (() => void)[] = [];
  parseConfigDone = false;
  private stage = LoginStageType.InitGame;
  private commonInfoRetries = RETRIES;
  private finishing = 0;
  private readonly language = new DataFile(
    () => LanguageTypeMap2ConfigName[SettingModule.Ins.language],
    () => `login/config/${LanguageTypeMap2ConfigName[SettingModule.Ins.language]}`,
  );
  private readonly preload = new DataFile(
    () => 'preload_config',
    () => 'login/config/preload_config',
  );
  private readonly main = new DataFile(
    () => 'config',
    () => ResPathUtils.getConfigPath('config'),
  );

  get loginStageType(): LoginStageType {
    return this.stage;
  }
  set loginStageType(stage: LoginStageType) {
    this.stage = stage;
    this.dispatchEvent(LoginMgrEventType.StageChanged, stage);
  }

  /** At the first start, at every retry from a failure, and at every restart of the game. */
  start(): void {
    this.addEvent();
    this.parseConfigDone = false;
    // Replies that the last try held back belong to a game that nobody entered.
    SocketMgr.Ins.close();
    SocketMgr.Ins.isHookMsg = false;
    SDKMgr.Ins.clearCache();
    if (!AgentConfig.Ins.agent?.SplashScreenAdvice) {
      this.initSdk();
      return;
    }
    UIMgr.Ins.open(SplashScreenView, UILayerType.View);
    TimeMgr.Ins.callLater(SPLASH_TIME, () => {
      UIMgr.Ins.close(SplashScreenView);
      this.initSdk();
    });
  }

  addEvent(): void {
    const agent = AgentMgr.Ins;
    for (const [event, handler] of this.agentEvents) agent.addListener(event, handler, this);
    UIMgr.Ins.addListener(UIEventType.OpenAnimationDone, this.onViewOpened, this);
    this.addListener(LoginMgrEventType.EnterMainGame, this.openLoginView, this);
  }

  removeEvent(): void {
    const agent = AgentMgr.Ins;
    for (const [event, handler] of this.agentEvents) agent.removeListener(event, handler, this);
    UIMgr.Ins.removeListener(UIEventType.OpenAnimationDone, this.onViewOpened, this);
    this.removeListener(LoginMgrEventType.EnterMainGame, this.openLoginView, this);
    SocketMgr.Ins.removeListener(SocketEventType.MsgTimeout, this.onTimeout, this);
  }

  private readonly agentEvents: [AgentEventType, () => void][] = [
    [AgentEventType.AgentConfigAllLoadDone, this.onChannelReady],
    [AgentEventType.RegisterSuccess, this.onRegistered as () => void],
    [AgentEventType.RegisterFaild, () => PopMgr.Ins.show(i18n('注册失败'))],
    [AgentEventType.LoginPhpSuccess, this.onAccountLoggedIn],
    [AgentEventType.GetLastLoginAccountInfoSuccess, this.onServersKnown],
    [AgentEventType.GetAllServerListSuccess, this.onAllServersKnown],
    [AgentEventType.GetServerListFaild, this.onNoServerList],
    [AgentEventType.LoginLoginSuccess, this.onLoginServerDone],
    [AgentEventType.LoginGameSuccess, this.onGameServerDone],
  ];

  private initSdk(): void {
    SDKMgr.Ins.sdkInit(() => {
      AgentConfig.Ins.init();
      AgentMgr.Ins.init();
      AgentMgr.Ins.loginStatus = SocketStatusType.Init;
      this.loginStageType = LoginStageType.InitGame;
    });
  }

  private onChannelReady(): void {
    const { language } = SettingModule.Ins;
    const translated = language !== LanguageType.Chinese && language !== LanguageType.Default;
    if (AgentConfig.Ins.getAgentCode === 'test' && translated) {
      setGetCodeFun((code) => LangParser.Ins.getCode(code));
      this.LoadLangConifg(() => this.openFirstView());
    } else {
      setGetCodeFun((code) => code);
      this.openFirstView();
    }
  }

  LoadLangConifg(done: () => void): void {
    this.language.load((bytes) => {
      const parsed = bytes && this.read(bytes, (reader) => LangParser.Ins.writeBinaryDataImmediately(reader));
      this.language.release();
      if (parsed) done();
      else this.fail(LoginStageType.LoadLangConfigFaild);
    });
  }

  private openFirstView(): void {
    const view = FakeGameConfig[SDKMgr.Ins.getPerformConfig(PerformType.FakeGame, '')];
    if (view && !hostPage.urlKV?.blockGuideGame) UIMgr.Ins.open(view, UILayerType.View);
    else this.openLoginView();
  }

  private openLoginView(): void {
    SDKMgr.Ins.nodeRecord(ReportType.LoadLoginView);
    UIMgr.Ins.open(LoginView, UILayerType.View);
    UIMgr.Ins.open(LoginEmptyView, UILayerType.View);
  }

  /** The login view asks at each opening. */
  LoadPreloadConifg(done: () => void): void {
    SDKMgr.Ins.nodeRecord(ReportType.LoadPreConfig);
    this.preload.load((bytes) => {
      if (bytes) SDKMgr.Ins.nodeRecord(ReportType.LoadPreConfigDone);
      const parsed = bytes && this.read(bytes, (r) => PreloadConfigParser.Ins.writeBinaryDataImmediately(r));
      this.preload.release();
      if (!parsed) {
        this.fail(LoginStageType.LoadPreLoadConfigFaild);
        return;
      }
      SDKMgr.Ins.nodeRecord(ReportType.ParsePreConfigDone);
      for (const step of this.onPreloadParsed) step();
      done();
    });
  }

  doLogin(): void {
    if (!AgentConfig.Ins.loadAgentSucc) return;
    const agent = AgentMgr.Ins;
    if (AgentConfig.Ins.useThirdSystem) {
      if (agent.account) {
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

  private onRegistered(_sender: AgentMgr, [account]: [string]): void {
    this.loginStageType = LoginStageType.DoLogin;
    AgentMgr.Ins.login(account);
  }

  private onAccountLoggedIn(): void {
    PopMgr.Ins.show(i18n('登录成功，欢迎回来'));
    SDKMgr.Ins.nodeRecord(ReportType.PhpLoginSucc);
    if (AgentMgr.Ins.selectServer) this.dispatchEvent(LoginMgrEventType.GetServerListSucceed);
    else AgentMgr.Ins.getPlayerServer();
  }

  private onServersKnown(): void {
    // A new account has played nowhere: it starts on the recommended server.
    if (!AgentMgr.Ins.selectServer) AgentMgr.Ins.getServerList();
    else this.dispatchEvent(LoginMgrEventType.GetServerListSucceed);
  }

  private onAllServersKnown(): void {
    const agent = AgentMgr.Ins;
    if (this.stage === LoginStageType.DoLoginSucc) {
      this.dispatchEvent(LoginMgrEventType.GetServerListSucceed);
      return;
    }
    if (this.stage !== LoginStageType.CollectLoginServerFaild) return;
    this.log('拉取所有服务器列表成功', agent.allServerData.length);
    if (agent.recommendServer.length) {
      agent.selectServer = agent.recommendServer[0];
      agent.swicthServer();
    } else PopMgr.Ins.show(i18n('没有最新服'));
  }

  private onNoServerList(): void {
    const text = i18n('获取服务器列表失败，请检查网络！');
    PopMgr.Ins.show(text);
    this.logError(text);
  }

  /** Connects to the selected server, unless there is none or it is under maintenance. */
  doConnectServer(): void {
    const server = AgentMgr.Ins.selectServer;
    if (!server) {
      PopMgr.Ins.show(i18n('缺少有效的服务器信息！'));
      this.dispatchEvent(LoginMgrEventType.unselectedServer);
      return;
    }
    if (server.s_healthStatus !== ServerHealth.Maintained) {
      AgentMgr.Ins.connectLoginServer();
      return;
    }
    const params = new Dictionary<string, string | number>()
      .add('action', 'game_notice')
      .add('game_notice', '0')
      .add('language', 'cn');
    GameHttp.get(HostType.Center, params, (_error, text) => {
      const tipStr = noticeOf(text) ?? i18n('正在维护中！！！');
      UIMgr.Ins.open(MaintainedTipsDialogView, UILayerType.View, {
        tipStr,
        comfirmCB: () => GameMgr.Ins.restart(),
      });
      this.dispatchEvent(LoginMgrEventType.Maintained);
    });
  }

  private onLoginServerDone(): void {
    this.log('登录服登录成功');
    UserCacheMgr.Ins.login(String(AgentMgr.Ins.loginR?.role?.playerId ?? ''));
    AgentMgr.Ins.connectGameServer();
  }

  private onGameServerDone(): void {
    // A reconnect during play finds everything loaded.
    if (this.parseConfigDone) return;
    this.dispatchEvent(LoginMgrEventType.LoginGameServerSucceed);
    this.startLoadResourceBundle();
  }

  startLoadResourceBundle(left = RETRIES): void {
    SDKMgr.Ins.nodeRecord(ReportType.LoadResourceBundle);
    this.loginStageType = LoginStageType.PreLoadGameRes;
    ResourceManager.sInstance.loadBundle('resources', (error) => {
      if (!error) {
        SDKMgr.Ins.nodeRecord(ReportType.LoadResourceBundleSucc);
        this.LoadConifg();
      } else if (left > 0) this.startLoadResourceBundle(left - 1);
      else this.fail(LoginStageType.PreLoadGameResFaild);
    });
  }

  LoadConifg(): void {
    const onTry = () => {
      this.loginStageType = LoginStageType.LoadConfig;
      SDKMgr.Ins.nodeRecord(ReportType.LoadConfig);
    };
    this.main.load((bytes) => {
      if (!bytes || !this.registerTables(bytes)) this.fail(LoginStageType.LoadConfigFaild);
      else this.parserConfigDoneHandler();
    }, onTry);
  }

  private registerTables(bytes: Uint8Array): boolean {
    const { sdk, node } = { sdk: SDKMgr.Ins, node: ReportType };
    sdk.nodeRecord(node.LoadConfigDone);
    this.loginStageType = LoginStageType.LoadConfigZip;
    return this.read(bytes, (reader) => {
      sdk.nodeRecord(node.LoadConfigZipDone);
      this.loginStageType = LoginStageType.ConfigParsingInit;
      const parser = new ConfigParser();
      sdk.nodeRecord(node.LoadConfigParserInid);
      const nodes: [ConfigParserEventType, ReportType][] = [
        [ConfigParserEventType.Start, node.ParseConfigStart],
        [ConfigParserEventType.ReadTabelError, node.ParseConfigReadTabelError],
        [ConfigParserEventType.TsNotMatch, node.ParseConfigTsNotMatch],
        [ConfigParserEventType.Complete, node.ParseConfigComplete],
      ];
      for (const [event, milestone] of nodes)
        parser.addListener(event, () => sdk.nodeRecord(milestone), this);
      this.loginStageType = LoginStageType.ConfigParsing;
      return parser.writeBinaryDataWhenRead(reader);
    });
  }

  private parserConfigDoneHandler(): void {
    SDKMgr.Ins.nodeRecord(ReportType.ParseConfigDone);
    this.main.release();
    this.loginStageType = LoginStageType.GetGameData;
    this.parseConfigDone = true;
    SocketMgr.Ins.isHookMsg = false;
    SocketMgr.Ins.addListener(SocketEventType.MsgTimeout, this.onTimeout, this);
    this.commonInfoRetries = RETRIES;
    this.getLoginGameCommonInfo();
  }

  private getLoginGameCommonInfo(): void {
    if (!SocketMgr.Ins.isConnecting()) {
      SocketMgr.Ins.removeListener(SocketEventType.MsgTimeout, this.onTimeout, this);
      this.fail(LoginStageType.GetGameDataSocketFaild);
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
    this.fail(LoginStageType.GetGameDataTimeout);
  }

  startLogic(reply: GetLoginGameCommonInfoR_LoginGame_S2C): void {
    if (reply.err) {
      this.fail(LoginStageType.GetGameDataFaild);
      return;
    }
    SocketMgr.Ins.removeListener(SocketEventType.MsgTimeout, this.onTimeout, this);
    this.loginStageType = LoginStageType.StartGame;
    this.dispatchEvent(LoginMgrEventType.GetUserInfoSucceed, reply);
  }

  /** The login is over a second after the adventure screen and the main view are both open. */
  private onViewOpened(_sender: UIMgr, [name]: [string]): void {
    if (name === LoginView.name || this.finishing) return;
    if (!UIMgr.Ins.isOpen('HangUpView') || !UIMgr.Ins.isOpen('MainView')) return;
    if (SDKMgr.Ins.getPerformConfig(PerformType.MinGame, 0) && !hostPage.urlKV?.blockGuideGame) {
      UIMgr.Ins.open('MinGameFull', UILayerType.ExtGame);
    }
    this.finishing = TimeMgr.Ins.callLater(1, () => {
      this.finishing = 0;
      this.dispatchEvent(LoginMgrEventType.StartGame);
      UIMgr.Ins.close(LoginEmptyView);
      this.removeEvent();
    });
  }

  private fail(stage: LoginStageType): void {
    this.loginStageType = stage;
    // At the very first start nothing is open yet that could show the stage and take the tap.
    if (!UIMgr.Ins.isOpen(LoginView)) UIMgr.Ins.open(LoginView, UILayerType.View);
  }

  /** Unpacks a file and hands it to a parser; a damaged one counts as not parsed. */
  private read(bytes: Uint8Array, parse: (reader: BinaryReader) => boolean): boolean {
    try {
      const reader = new BinaryReader();
      reader.init(QuickLZ.decompress(bytes, LONGEST_FILE), false);
      return parse(reader);
    } catch (error) {
      this.logError('A table file is damaged', error);
      return false;
    }
  }
}

function noticeOf(text: string | undefined): string | undefined {
  try {
    const reply = readJson(text) as { status?: number; notice?: string };
    return reply.status === 1 ? reply.notice : undefined;
  } catch {
    return undefined;
  }
}

import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { LangParser } from '#config/LangParser';
import { AgentConfig } from '#core/agent/AgentConfig';
import { AgentEventType } from '#core/agent/AgentEventType';
import { AgentMgr } from '#core/agent/AgentMgr';
import { hostPage } from '#core/agent/HostAgent';
import { LoginStageType as Stage } from '#core/agent/LoginStageType';
import { LanguageType } from '#core/constant/LanguageType';
import { ReportType } from '#core/sdk/ReportType';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { SDKMgrEvents } from '#core/sdk/SDKMgrEvents';
import { SettingModule } from '#core/setting/SettingModule';
import { BinaryAsset } from '#engine/assets/BinaryAsset';
import { HttpMgr } from '#extension/http/HttpMgr';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { SocketEventType, SocketStatusType } from '#extension/socket/SocketEventType';
import { SocketMgr } from '#extension/socket/SocketMgr';
import * as fetching from '#framework/view/fetchView';
import { PopMgr } from '#framework/view/PopMgr';
import { UIEventType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { viewRef } from '#framework/view/viewRef';
import { LoginMgr } from '#module/login/LoginMgr';
import { LoginMgrEventType } from '#module/login/LoginMgrEventType';
import { GetLoginGameCommonInfoR_LoginGame_S2C as CommonInfo } from '#proxy/proto/LoginGameProto';
import type { LoginR_Login_S2C } from '#proxy/proto/LoginProto';
import { clock } from '#runtime/Clock';
import { i18n } from '#runtime/i18n';
import { settlePromises } from '#runtime/settlePromises';
import { forgetSingles } from '#runtime/single';
import { TimeMgr } from '#runtime/TimeMgr';
import { languageFile, mainFile, preloadFile } from '#tables/format/files';
import { muteLog } from '../../muteLog';
import { FakeLine } from '../FakeLine';

const header = { version: 1, branch: 'main' };
const files: Record<string, Uint8Array> = {
  'login/config/lang_en': languageFile(header, []),
  'login/config/preload_config': preloadFile(header, []),
  'resources/config/config': mainFile(header, []),
};

let login: LoginMgr;
let agent: AgentMgr;
/** Names of the open screens. */
let openScreens: Set<string>;
/** Paths of all files and bundles that were requested. */
let requested: string[];
/** Number of loads that still fail, by path. */
let failures: Record<string, number>;

const nameOf = (key: unknown) => (typeof key === 'string' ? key : (key as { name: string }).name);
const listen = (event: LoginMgrEventType) => {
  const listener = vi.fn();
  login.addListener(event, listener);
  return listener;
};
/** Counts a load of this file. Returns an error if the load has to fail. */
const loadError = (path: string) => {
  requested.push(path);
  failures[path] = (failures[path] ?? 0) - 1;
  return failures[path] >= 0 ? new Error(path) : null;
};

beforeEach(() => {
  clock.takeOver();
  forgetSingles();
  muteLog();
  [openScreens, requested, failures] = [new Set(), [], {}];
  hostPage.agent = { HttpSerever: 'http://a/game_api', AgentCode: 'standin' };
  login = LoginMgr.Ins;
  agent = AgentMgr.Ins;
  vi.spyOn(UIMgr.Ins, 'open').mockImplementation(
    ((key: unknown) => void openScreens.add(nameOf(key))) as never,
  );
  vi.spyOn(UIMgr.Ins, 'close').mockImplementation((key) => void openScreens.delete(nameOf(key)));
  vi.spyOn(UIMgr.Ins, 'isOpen').mockImplementation((key) => openScreens.has(nameOf(key)));
  vi.spyOn(UIMgr.Ins, 'getView').mockImplementation(((key: unknown) =>
    openScreens.has(nameOf(key as never)) ? {} : undefined) as never);
  vi.spyOn(PopMgr.Ins, 'show').mockReturnValue();
  vi.spyOn(SDKMgr.Ins, 'nodeRecord').mockReturnValue();
  vi.spyOn(AgentConfig.Ins, 'init').mockReturnValue();
  vi.spyOn(fetching, 'fetchView').mockResolvedValue(true);
  for (const step of ['login', 'register', 'getPlayerServer', 'getServerList'] as const) {
    vi.spyOn(agent, step).mockReturnValue();
  }
  for (const step of ['connectLoginServer', 'connectGameServer', 'swicthServer'] as const) {
    vi.spyOn(agent, step).mockReturnValue();
  }
  const manager = ResourceManager.sInstance;
  vi.spyOn(manager, 'load').mockImplementation(((path: string, _type: unknown, done: CallableFunction) => {
    const error = loadError(path);
    const bytes = files[path] as Uint8Array;
    done(error, error ? null : new BinaryAsset(new Uint8Array(bytes).buffer));
  }) as never);
  vi.spyOn(manager, 'loadBundle').mockImplementation(((name: string, done: CallableFunction) => {
    done(loadError(name));
  }) as never);
});
afterEach(() => {
  login.removeEvent();
  hostPage.agent = undefined;
  LangParser.clear();
  vi.restoreAllMocks();
});

describe('the first files', () => {
  it.each([
    ['test', LanguageType.English, ['login/config/lang_en']],
    ['test', LanguageType.Chinese, []],
    ['test', LanguageType.Default, []],
    ['standin', LanguageType.English, []],
  ])('the channel "%s" in language %i loads %j', (code, language, wanted) => {
    vi.spyOn(AgentConfig.Ins, 'getAgentCode', 'get').mockReturnValue(code);
    SettingModule.Ins.language = language;
    login.start();
    agent.dispatchEvent(AgentEventType.AgentConfigAllLoadDone);
    expect(requested).toEqual(wanted);
    expect([openScreens.has('LoginView'), i18n('确定')]).toEqual([true, '确定']);
  });

  it.each([
    ['login/config/lang_en', () => login.LoadLangConifg(vi.fn()), Stage.LoadLangConfigFaild],
    ['login/config/preload_config', () => login.LoadPreloadConifg(vi.fn()), Stage.LoadPreLoadConfigFaild],
    ['resources', () => login.startLoadResourceBundle(), Stage.PreLoadGameResFaild],
    ['resources/config/config', () => login.LoadConifg(), Stage.LoadConfigFaild],
  ])('%s is tried four times, and a failure offers another start', (path, load, failure) => {
    SettingModule.Ins.language = LanguageType.English;
    login.start();
    failures[path] = 3;
    load();
    expect(login.loginStageType).not.toBe(failure);
    [requested, failures[path]] = [[], 9];
    load();
    expect(requested).toEqual([path, path, path, path]);
    // At the first start only the login screen can offer another try.
    expect([login.loginStageType, openScreens.has('LoginView')]).toEqual([failure, true]);
  });

  it.each([
    ['login/config/preload_config', () => login.LoadPreloadConifg(vi.fn()), Stage.LoadPreLoadConfigFaild],
    ['resources/config/config', () => login.LoadConifg(), Stage.LoadConfigFaild],
  ])('a damaged %s counts as missing', (path, load, failure) => {
    vi.spyOn(console, 'error').mockReturnValue();
    const whole = files[path] as Uint8Array;
    files[path] = whole.slice(0, whole.length / 2);
    login.start();
    load();
    files[path] = whole;
    expect(login.loginStageType).toBe(failure);
  });
});

describe('the account', () => {
  it('gets a new random name and password at each try, unless one is saved', () => {
    AgentConfig.Ins.loadAgentSucc = true;
    login.start();
    login.doLogin();
    login.doLogin();
    const tries = vi.mocked(agent.register).mock.calls.flat();
    expect(new Set(tries).size).toBe(4);
    expect(tries[1]?.length).toBeGreaterThan(20);
    SettingModule.Ins.addAccountRecord('mine');
    login.doLogin();
    expect(agent.login).toHaveBeenCalledWith('mine');
  });

  it('of a platform is requested again unless the login server has accepted it', () => {
    const ask = vi.spyOn(SDKMgr.Ins.sdk, 'login').mockReturnValue();
    const restart = () => {
      login.start();
      Object.assign(AgentConfig.Ins, { loadAgentSucc: true, useThirdSystem: true });
      login.doLogin();
      return [ask.mock.calls.length, login.loginStageType, agent.loginStatus];
    };
    restart();
    // The platform names the account before the directory has answered.
    agent.account = 'a';
    expect(restart()).toEqual([2, Stage.DoLogin, SocketStatusType.Init]);
    agent.dispatchEvent(AgentEventType.LoginPhpSuccess, 'a');
    // The start button takes a lower status for a login that has failed.
    expect(restart()).toEqual([2, Stage.DoLoginSucc, SocketStatusType.PHP_LOGIN_SUCCESS]);
    login.loginStageType = Stage.CollectLoginServerFaild;
    expect(restart()).toEqual([3, Stage.DoLogin, SocketStatusType.Init]);
  });

  it('of a platform keeps its token, ids and settings across a restart, which purchases need', () => {
    const restart = () => {
      login.start();
      Object.assign(AgentConfig.Ins, { loadAgentSucc: true, useThirdSystem: true });
      AgentConfig.Ins.checkConfig = { SubPlatformCchidMap: btoa('{"7":"shop"}') };
    };
    const ids = () => {
      const { sdkToken, cch_id, app_id, package_id, subPlatform } = agent;
      return { sdkToken, cch_id, app_id, package_id, subPlatform };
    };
    restart();
    const login7 = { s_uid: 'a', verify_token: 't', cch_id: '7', app_id: '8', package_id: '9' };
    SDKMgr.Ins.dispatchEvent(SDKMgrEvents.LoginCB, login7);
    agent.dispatchEvent(AgentEventType.LoginPhpSuccess, 'a');
    restart();
    login.doLogin();
    expect(login.loginStageType).toBe(Stage.DoLoginSucc);
    expect(ids()).toEqual({ sdkToken: 't', cch_id: '7', app_id: '8', package_id: '9', subPlatform: 'shop' });
  });

  it('that the server refuses although it exists doesn’t keep the player from choosing another one', () => {
    login.start();
    const refuse = () => agent.dispatchEvent(AgentEventType.LoginPhpFaild, '账号或密码错误', 'a', true);
    // A try without a connection says nothing about the account.
    agent.dispatchEvent(AgentEventType.LoginPhpFaild, 'php登录失败', 'a', false);
    refuse();
    agent.dispatchEvent(AgentEventType.RegisterFaild, 'a', '账号已存在');
    expect(PopMgr.Ins.show).toHaveBeenLastCalledWith('保存的密码不对，请选择其他账号');
    expect(openScreens.has('UserCenterView')).toBe(false);
    refuse();
    expect([openScreens.has('UserCenterView'), vi.mocked(agent.register).mock.calls.length]).toEqual([
      true,
      1,
    ]);
  });

  it('is greeted at each login, also at its first', () => {
    login.start();
    agent.dispatchEvent(AgentEventType.LoginPhpSuccess, 'a');
    agent.dispatchEvent(AgentEventType.GetLastLoginAccountInfoSuccess, []);
    expect(vi.mocked(PopMgr.Ins.show).mock.calls).toEqual([['登录成功，欢迎回来']]);
  });

  it('without a last server waits for the whole list, and ignores later loads of the list', () => {
    const gate = listen(LoginMgrEventType.GetServerListSucceed);
    login.start();
    agent.dispatchEvent(AgentEventType.LoginPhpSuccess, 'a');
    agent.dispatchEvent(AgentEventType.GetLastLoginAccountInfoSuccess, []);
    expect([vi.mocked(agent.getServerList).mock.calls.length, gate.mock.calls.length]).toEqual([1, 0]);
    for (let i = 0; i < 2; i++) agent.dispatchEvent(AgentEventType.GetAllServerListSuccess);
    expect(gate).toHaveBeenCalledTimes(1);
  });
});

describe('starting again', () => {
  it('with another server reports the milestones of the player there, too', async () => {
    vi.mocked(SDKMgr.Ins.nodeRecord).mockRestore();
    const players: (string | null)[] = [];
    HttpMgr.Ins.sender = async (url) => {
      players.push(new URL(url).searchParams.get('role_id'));
      return { status: 200, text: '' };
    };
    login.start();
    for (const playerId of [7, 8]) {
      agent.loginR = { role: { playerId } } as LoginR_Login_S2C;
      agent.dispatchEvent(AgentEventType.LoginLoginSuccess);
      SDKMgr.Ins.nodeRecord(ReportType.RequireConnectGameServer);
      await settlePromises();
    }
    expect(players).toEqual(['7', '8']);
  });

  it('runs each handler once, and no longer holds back replies', () => {
    for (let i = 0; i < 3; i++) login.start();
    SocketMgr.Ins.isHookMsg = true;
    const close = vi.spyOn(SocketMgr.Ins, 'close');
    login.start();
    expect([SocketMgr.Ins.isHookMsg, close.mock.calls.length]).toEqual([false, 1]);
    agent.dispatchEvent(AgentEventType.LoginLoginSuccess);
    expect(agent.connectGameServer).toHaveBeenCalledTimes(1);
  });

  it('ignores files that the last try was still loading', () => {
    let arrive = () => {};
    vi.mocked(ResourceManager.sInstance.loadBundle).mockImplementation(((_: string, done: () => void) => {
      arrive = done;
    }) as never);
    login.start();
    agent.dispatchEvent(AgentEventType.LoginGameSuccess);
    login.start();
    arrive();
    expect([requested, login.loginStageType]).toEqual([[], Stage.InitGame]);
  });

  it('a restart in the last second before the game keeps its listeners', () => {
    const started = listen(LoginMgrEventType.StartGame);
    login.start();
    openScreens = new Set(['HangUpView', 'MainView']);
    UIMgr.Ins.dispatchEvent(UIEventType.OpenAnimationDone, 'MainView');
    login.start();
    TimeMgr.Ins.onUpdate(2);
    agent.dispatchEvent(AgentEventType.LoginLoginSuccess);
    expect([started.mock.calls.length, vi.mocked(agent.connectGameServer).mock.calls.length]).toEqual([0, 1]);
  });

  it('the mini-game that the channel wants opens once, if it exists', () => {
    login.start();
    AgentConfig.Ins.checkConfig = { MinGame: 1 };
    openScreens = new Set(['HangUpView', 'MainView']);
    vi.mocked(UIMgr.Ins.open).mockClear();
    UIMgr.Ins.dispatchEvent(UIEventType.OpenAnimationDone, 'MainView');
    expect(UIMgr.Ins.open).not.toHaveBeenCalled();
    viewRef('MinGameFull', async () => ({}) as never);
    for (const name of ['MainView', 'MinGameFull']) {
      UIMgr.Ins.dispatchEvent(UIEventType.OpenAnimationDone, name);
    }
    expect(vi.mocked(UIMgr.Ins.open).mock.calls.map(([key]) => key)).toEqual(['MinGameFull']);
  });

  it('a lost connection leads to the login screen until the game starts', () => {
    const loseConnection = () => {
      login.loginStageType = Stage.CollectGameSocketErr;
      return [login.loginStageType, openScreens.has('LoginView')];
    };
    login.start();
    login.startLogic(new CommonInfo());
    expect(loseConnection()).toEqual([Stage.StartGame, false]);
    login.start();
    expect(loseConnection()).toEqual([Stage.CollectGameSocketErr, true]);
  });
});

describe('the common information', () => {
  let line: FakeLine;
  const timeOut = () => {
    const [, , args] = line.sent.at(-1) ?? [];
    SocketMgr.Ins.dispatchEvent(SocketEventType.MsgTimeout, args);
  };

  beforeEach(() => {
    line = new FakeLine();
    vi.spyOn(SocketMgr.Ins, 'isConnecting').mockReturnValue(true);
    login.start();
    login.LoadConifg();
  });

  it.each([
    [3, 0, Stage.StartGame],
    [0, 77, Stage.GetGameDataFaild],
  ])('after %i time-outs and a reply with error %i the stage is %i', (timeouts, err, stage) => {
    for (let i = 0; i < timeouts; i++) timeOut();
    line.receive(new CommonInfo(), { err }, line.sent.at(-1)?.[2]);
    expect([line.sent.length, login.loginStageType]).toEqual([timeouts + 1, stage]);
  });

  it('is requested again after a reconnect, and starts the game once', () => {
    const started = vi.fn();
    login.addListener(LoginMgrEventType.GetUserInfoSucceed, started);
    AgentMgr.Ins.dispatchEvent(AgentEventType.LoginGameSuccess);
    expect(line.sent.map(([name]) => name)).toEqual(['GetLoginGameCommonInfo', 'GetLoginGameCommonInfo']);
    for (const [, , args] of [...line.sent]) line.receive(new CommonInfo(), {}, args);
    expect(started).toHaveBeenCalledTimes(1);
  });

  it('is given up after four time-outs, also over a new connection', () => {
    SocketMgr.Ins.clearListeners();
    agent.dispatchEvent(AgentEventType.LoginGameSuccess);
    for (let i = 0; i < 5; i++) timeOut();
    expect([line.sent.length, login.loginStageType]).toEqual([5, Stage.GetGameDataTimeout]);
  });
});

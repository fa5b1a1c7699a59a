import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { AgentConfig } from '#core/agent/AgentConfig';
import { AgentEventType } from '#core/agent/AgentEventType';
import { AgentMgr } from '#core/agent/AgentMgr';
import { LoginStageType as Stage } from '#core/agent/LoginStageType';
import type { ServerRecord } from '#core/agent/servers';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { SDKMgrEvents } from '#core/sdk/SDKMgrEvents';
import { SocketStatusType } from '#extension/socket/SocketEventType';
import { UIMgr } from '#framework/view/UIMgr';
import { agreeTo } from '#module/login/agreements';
import { LoginMgr } from '#module/login/LoginMgr';
import { LoginMgrEventType } from '#module/login/LoginMgrEventType';
import { NoticeContentType as Kind } from '#module/login/NoticeContentType';
import * as views from '#module/login/views';
import { clock } from '#runtime/Clock';
import { setGetCodeFun } from '#runtime/i18n';
import { ErrorCode } from '#server/ErrorCode';
import { find, openStage, show, tap, textOf } from '#tests/unit/module/common/view/stage';

const login = LoginMgr.Ins;
/** Reports that the first tables have loaded. */
let finishPreload = () => {};

/** Opens the view with these switches of the channel. */
async function open(switches: Record<string, unknown> = {}): Promise<void> {
  SDKMgr.Ins.clearCache();
  AgentConfig.Ins.checkConfig = switches;
  await show(views.LoginView);
}

beforeEach(() => {
  openStage();
  const { Ins: config } = AgentConfig;
  config.loadAgentSucc = true;
  login.loginStageType = Stage.InitGame;
  vi.spyOn(login, 'LoadPreloadConifg').mockImplementation((done) => {
    finishPreload = done;
  });
  for (const step of ['start', 'doLogin', 'doConnectServer'] as const) {
    vi.spyOn(login, step).mockReturnValue();
  }
});
afterEach(async () => {
  for (const ref of Object.values(views)) UIMgr.Ins.close(ref as never, false);
  await clock.advance(0);
  setGetCodeFun(undefined);
  vi.restoreAllMocks();
});

it.each([
  { UserProtocol: 0, Force: 0, agreed: [], board: undefined },
  { UserProtocol: 1, Force: 0, agreed: [], board: Kind.UserProto },
  { UserProtocol: 1, Force: 0, agreed: [Kind.UserProto], board: Kind.UserProto },
  { UserProtocol: 2, Force: 0, agreed: [], board: Kind.UserAndPrivacy },
  { UserProtocol: 2, Force: 0, agreed: [Kind.UserProto, Kind.PrivacyProto], board: undefined },
  { UserProtocol: 2, Force: 1, agreed: [Kind.UserAndPrivacy], board: Kind.UserAndPrivacy },
])('agreements $UserProtocol, forced $Force, agreed $agreed: board $board', async (given) => {
  const { UserProtocol, Force, agreed, board } = given;
  AgentMgr.Ins.account = JSON.stringify(given);
  for (const kind of agreed) agreeTo(kind);
  await open({ UserProtocol, ForceUserProtocol: Force });
  const opened = vi.spyOn(UIMgr.Ins, 'open').mockReturnValue();
  login.dispatchEvent(LoginMgrEventType.GetServerListSucceed);
  expect(opened.mock.calls.map(([, , data]) => (data as { type: Kind }).type)).toEqual(
    board === undefined ? [] : [board],
  );
  expect(login.doConnectServer).toHaveBeenCalledTimes(board === undefined ? 1 : 0);
});

it('logs in once the first tables have loaded, but not after a failure', async () => {
  await open();
  expect(login.doLogin).not.toHaveBeenCalled();
  finishPreload();
  expect(login.doLogin).toHaveBeenCalledTimes(1);
  login.loginStageType = Stage.LoadLangConfigFaild;
  finishPreload();
  expect(login.doLogin).toHaveBeenCalledTimes(1);
});

it("shows each stage in the player's language, and starts again at a tap only after a failure", async () => {
  await open();
  setGetCodeFun((text) => `> ${text}`);
  for (const [stage, tip, tries] of [
    [Stage.PreLoadGameRes, '> 正在加载游戏资源...', 0],
    [Stage.DoLoginSucc, '> 正在加载游戏资源...', 0],
    [Stage.GetGameDataTimeout, '> 登录超时\n点击重试', 1],
    [Stage.LoadingSdkFaild, '> SDK登录失败\n点击重试', 2],
  ] as const) {
    login.loginStageType = stage;
    tap('loginView');
    expect([textOf('tipText'), vi.mocked(login.start).mock.calls.length]).toEqual([tip, tries]);
  }
  for (const reason of ['no line', undefined]) SDKMgr.Ins.dispatchEvent(SDKMgrEvents.SdkLoginFaild, reason);
  expect(textOf('tipText')).toBe('> SDK登录失败\n点击重试\nerrMsg is none');

  for (const errorCode of [ErrorCode.BadToken, ErrorCode.LoggedInElsewhere]) {
    login.loginStageType = Stage.CollectGameServerFaild;
    AgentMgr.Ins.dispatchEvent(AgentEventType.LoginGameError, { errorCode });
    expect(textOf('tipText')).toBe('> 连接游戏服务器失败\n点击重试\n> 该账号已在其他地方登录');
  }
});

it('the bar stays below 85 % until the game starts, and is full before the view closes', async () => {
  await open();
  finishPreload();
  expect(textOf('percentText')).toBe('0%');
  await clock.advance(60_000);
  expect(textOf('percentText')).toMatch(/^8[0-4]%$/);
  login.dispatchEvent(LoginMgrEventType.StartGame);
  await clock.advance(400);
  expect([textOf('percentText'), UIMgr.Ins.isOpen(views.LoginView)]).toEqual(['100%', true]);
  await clock.advance(800);
  expect(UIMgr.Ins.isOpen(views.LoginView)).toBe(false);
  // The view has faded out, and is opaque again at the next login.
  await open();
  expect(find('loginView').opacity).toBe(255);
});

it('without auto-login the player starts by a button, which returns after a refusal', async () => {
  AgentMgr.Ins.selectServer = { area: 3, list_name: 'A' } as ServerRecord;
  await open({ CloseAutoLogin: 1 });
  login.loginStageType = Stage.DoLoginSucc;
  await vi.waitFor(async () => {
    await clock.advance(0);
    expect([textOf('lb_server'), textOf('lb_desc')]).toEqual(['3 A', '点击开始游戏']);
  });
  login.dispatchEvent(LoginMgrEventType.AgreeProtocol);
  expect(login.doConnectServer).not.toHaveBeenCalled();

  AgentMgr.Ins.loginStatus = SocketStatusType.Error;
  tap('gp_start');
  expect(login.start).toHaveBeenCalledTimes(1);

  AgentMgr.Ins.loginStatus = SocketStatusType.PHP_LOGIN_SUCCESS;
  tap('gp_start');
  expect(login.doConnectServer).toHaveBeenCalledTimes(1);
  // Stages and failures still show.
  setGetCodeFun((text) => `> ${text}`);
  login.loginStageType = Stage.CollectLoginSocketFaild;
  const isSeen = (name: string) => find(name).activeInHierarchy;
  expect([isSeen('gp_start'), isSeen('tipText')]).toEqual([false, true]);
  expect(textOf('lb_desc')).toBe('> 连接登录服socket失败\n点击重试');
  const stage = vi.spyOn(login, 'loginStageType', 'get').mockReturnValue(Stage.StartGame);
  AgentMgr.Ins.dispatchEvent(AgentEventType.LoginGameError);
  expect(isSeen('gp_start')).toBe(false);
  stage.mockRestore();
  login.dispatchEvent(LoginMgrEventType.Maintained);
  expect([isSeen('gp_start'), textOf('lb_desc')]).toEqual([true, '> 服务器正在维护中！']);
});

it.each([
  { CloseGuide: 0, taps: 0, skips: false },
  { CloseGuide: 1, taps: 0, skips: false },
  { CloseGuide: 1, taps: 1, skips: true },
  // The player's choice is saved, and overrides that of the channel.
  { CloseGuide: 0, taps: 0, skips: true },
  { CloseGuide: 0, taps: 1, skips: false },
])(
  'with the switch $CloseGuide and after $taps taps the tutorial is skipped: $skips',
  async ({ CloseGuide, taps, skips }) => {
    await open({ CloseAutoLogin: 1, CloseGuide });
    await vi.waitFor(async () => {
      await clock.advance(0);
      find('guide_btn');
    });
    for (let i = 0; i < taps; i++) tap('guide_btn');
    expect(login.skipGuide).toBe(skips);
  },
);

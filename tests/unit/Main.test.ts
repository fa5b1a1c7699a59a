import { beforeEach, expect, it, vi } from 'vitest';
import { AgentMgr } from '#core/agent/AgentMgr';
import { hostPage } from '#core/agent/HostAgent';
import { GameMgr } from '#core/manager/GameMgr';
import { HotUpdateMgr } from '#core/manager/HotUpdateMgr';
import { ReportType } from '#core/sdk/ReportType';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { extAssetMgr } from '#extension/resources/ExtAssetMgr';
import { DeviceUtils } from '#extension/utils/DeviceUtils';
import { WalletModule } from '#framework/service/WalletModule';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonModule } from '#module/common/CommonModule';
import { LoginMgr } from '#module/login/LoginMgr';
import { LoginMgrEventType } from '#module/login/LoginMgrEventType';
import { PlayerModule } from '#module/player/PlayerModule';
import { ModuleMgr } from '#runtime/ModuleMgr';
import { forgetSingles } from '#runtime/single';
import { Game } from '../../src/Game';
import { Main } from '../../src/Main';
import { muteLog } from './muteLog';

interface Host {
  mini?: boolean;
  native?: string;
  asText?: boolean;
}

let steps: string[];
const initAssets = vi.spyOn(extAssetMgr, 'init').mockReturnValue(undefined);

beforeEach(() => {
  forgetSingles();
  steps = [];
  initAssets.mockClear();
  muteLog();
  const note = <T extends object>(of: T, name: keyof T & string) =>
    vi.spyOn(of, name as never).mockImplementation(((value: unknown) => {
      steps.push(typeof value === 'number' ? `${name} ${ReportType[value]}` : name);
    }) as never);
  note(SDKMgr.Ins, 'nodeRecord');
  note(LoginMgr.Ins, 'start');
  note(ModuleMgr.Ins, 'init');
  note(ModuleMgr.Ins, 'enterGame');
  note(PlayerModule.Ins, 'onRequestPlayerInfo');
  note(CommonModule.Ins, 'updateModuleData');
  note(CommonModule.Ins, 'startGame');
  note(GameMgr.Ins, 'gameStrat');
  vi.spyOn(UIMgr.Ins, 'open').mockReturnValue(undefined as never);
  Game.Ins.startGame.length = 0;
});

it('initialises the modules before the game starts, at every login', async () => {
  Main.Ins.open();
  expect(steps).toEqual(['nodeRecord InitGame', 'start']);
  await LoginMgr.Ins.loadGame?.();
  const enter = () => {
    steps = [];
    const info = { playerInfo: { info: {}, playerMoney: { money: [5, 0, 7] } } };
    LoginMgr.Ins.dispatchEvent(LoginMgrEventType.GetUserInfoSucceed, info as never);
    return steps;
  };
  const moduleSteps = ['init', 'onRequestPlayerInfo', 'enterGame', 'updateModuleData'];
  const gameSteps = ['nodeRecord StartGameLogic', 'gameStrat', 'startGame'];
  AgentMgr.Ins.newRole = true;
  expect(enter()).toEqual([...moduleSteps, 'nodeRecord CreateRole', ...gameSteps]);
  expect([1, 2, 3].map((code) => WalletModule.Ins.getCurrency(code))).toEqual([5, 0, 7]);
  expect(enter()).toEqual([...moduleSteps, ...gameSteps]);
});

it.each([
  ['a page', {}, '', [undefined, undefined]],
  ['a page with a version', {}, '7', [undefined, 'version.7.json']],
  ['a page with a version as text', { asText: true }, '7', [undefined, 'version.7.json']],
  ['a mini-game', { mini: true }, '7', ['remote/ext-res', 'version.7.json']],
  ['a mini-game without a version', { mini: true }, '', ['remote/ext-res', 'version..json']],
  ['the native app', { native: '1.2' }, '7', [undefined, 'version_1.2.json']],
])('chooses the folder and version file of external assets for %s', (_, host: Host, JSVer, expected) => {
  vi.spyOn(DeviceUtils, 'IsXyx', 'get').mockReturnValue(host.mini === true);
  const shell = host.native ? { curJsVer: host.native } : undefined;
  vi.spyOn(HotUpdateMgr, 'Ins', 'get').mockReturnValue(shell as never);
  const reply = JSVer ? { data: { JSVer } } : undefined;
  // Some hosts pass the reply on as text.
  hostPage.remoAgent = host.asText ? JSON.stringify(reply) : reply;
  Main.Ins.open();
  const [root, folder, file] = initAssets.mock.calls[0];
  expect([root, folder, file || undefined]).toEqual([undefined, ...expected]);
});

import { AgentConfig } from '#core/agent/AgentConfig';
import { hostPage, type VersionReply } from '#core/agent/HostAgent';
import { GameMgr } from '#core/manager/GameMgr';
import { HotUpdateMgr } from '#core/manager/HotUpdateMgr';
import { ReportType } from '#core/sdk/ReportType';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { SettingModule } from '#core/setting/SettingModule';
import { absence } from '#core/stage/absence';
import { openMessages } from '#core/stage/openStage';
import { SpriteFrame } from '#engine/assets/SpriteFrame';
import { audioEngine } from '#engine/audio/AudioEngine';
import { engine } from '#engine/Engine';
import { AppEvent, app } from '#engine/host/App';
import { loadRuntime } from '#engine/skeleton/runtime';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { extAssetMgr } from '#extension/resources/ExtAssetMgr';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { DeviceUtils } from '#extension/utils/DeviceUtils';
import { fetchView } from '#framework/view/fetchView';
import { UIEventType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { findViewRef } from '#framework/view/viewRef';
import { lastLand } from '#module/hangup/landPicture';
import { startHotUpdate } from '#module/hotUpdate/startHotUpdate';
import { LoginMgr } from '#module/login/LoginMgr';
import { LoginMgrEventType } from '#module/login/LoginMgrEventType';
import { coverSides } from '#module/main/coverSides';
import type { GetLoginGameCommonInfoR_LoginGame_S2C } from '#proxy/proto/LoginGameProto';
import { Listener } from '#runtime/Listener';
import { single } from '#runtime/single';
import { tryReadJson } from '#runtime/tryReadJson';
import type { Game } from './Game';

type CommonInfo = GetLoginGameCommonInfoR_LoginGame_S2C;

const FILE_RETRIES = 3;
/** One picture from each texture atlas that the first screens need. Loading it loads the whole atlas. */
const FIRST_PICTURES = [
  'scene/login',
  'scene/logo',
  'kit/card_light',
  'kit/tab_on',
  'kit/btn_gold',
  'kit/btn_coral',
  'kit/shadow',
  'icon/lion',
];

/** The root of the client: starts the login, and the game after it. */
export class Main extends Listener {
  static get Ins(): Main {
    return single(Main);
  }

  private game: Game | undefined;

  /** Sets up what lasts until the page closes, and starts the login. */
  open(): void {
    SDKMgr.Ins.nodeRecord(ReportType.InitGame);
    SDKMgr.Ins.startWatchError();
    this.openFiles();
    absence.watch();
    app.addListener(AppEvent.Hide, () => {
      engine.touches.cancelAll();
      AudioMgr.Ins.pauseAll();
      SDKMgr.Ins.sdk.onHide();
    });
    app.addListener(AppEvent.Show, () => {
      AudioMgr.Ins.resumeAll();
      SDKMgr.Ins.sdk.onShow();
    });
    SettingModule.Ins.loadCacheData();
    AgentConfig.Ins.startHotUpdate = startHotUpdate;
    AgentConfig.Ins.publishForDebug = () =>
      import('#module/common/publishForDebug').then(({ publishForDebug }) => publishForDebug());
    GameMgr.Ins.startLogin = () => LoginMgr.Ins.start();
    LoginMgr.Ins.loadGame = () => this.loadGame();
    // The game's code loads after the login's own files.
    LoginMgr.Ins.onPreloadParsed.push(openMessages, coverSides, () => void this.loadGame().catch(() => {}));
    LoginMgr.Ins.addListener(LoginMgrEventType.GetUserInfoSucceed, (_, [info]) =>
      this.game?.start(info as CommonInfo),
    );
    UIMgr.Ins.addListener(UIEventType.Open, () => hostPage.pageSign?.gone());
    LoginMgr.Ins.start();
  }

  /** Tells where the list of external files lies. Its name contains the version, if the host knows it. */
  private openFiles(): void {
    // The host may have requested the version already. The login reports a damaged reply.
    const version = tryReadJson<VersionReply>(hostPage.remoAgent)?.data?.JSVer;
    const [folder, file] = DeviceUtils.IsXyx
      ? ['remote/ext-res', `version.${version ?? ''}.json`]
      : HotUpdateMgr.Ins
        ? [undefined, `version_${HotUpdateMgr.Ins.curJsVer}.json`]
        : [undefined, version && `version.${version}.json`];
    extAssetMgr.init(undefined, folder, file, FILE_RETRIES);
  }

  /** Loads the game's code and first pictures while the player logs in. */
  private async loadGame(): Promise<void> {
    const { Game } = await import('./Game');
    Game.Ins.prepare();
    for (const name of ['HangUpView', 'MainView']) void fetchView(findViewRef(name));
    for (const path of [...FIRST_PICTURES, lastLand()]) {
      ResourceManager.sInstance.load(path, SpriteFrame, (_, frame) => frame && engine.upload(frame.texture));
    }
    audioEngine.prepare();
    // Both first screens show animated figures.
    void loadRuntime().catch(() => {});
    this.game = Game.Ins;
  }
}

import { checkAndOpenAnnouncement } from '#component/announcement/seenAnnouncements';
import { setUpScreens } from '#component/setUpScreens';
import { AgentConfig } from '#core/agent/AgentConfig';
import { AgentMgr } from '#core/agent/AgentMgr';
import { hostPage, type VersionReply } from '#core/agent/HostAgent';
import { GameMgr } from '#core/manager/GameMgr';
import { HotUpdateMgr } from '#core/manager/HotUpdateMgr';
import { ReportType } from '#core/sdk/ReportType';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { openMessages } from '#core/stage/openStage';
import { engine } from '#engine/Engine';
import { AppEvent, app } from '#engine/host/App';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { extAssetMgr } from '#extension/resources/ExtAssetMgr';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { DeviceUtils } from '#extension/utils/DeviceUtils';
import { Listener } from '#framework/runtime/Listener';
import { ModuleMgr } from '#framework/runtime/ModuleMgr';
import { single } from '#framework/runtime/single';
import { TimeMgr } from '#framework/runtime/TimeMgr';
import { tryReadJson } from '#framework/runtime/tryReadJson';
import { WalletModule } from '#framework/service/WalletModule';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonModule } from '#module/common/CommonModule';
import { startHotUpdate } from '#module/hotUpdate/startHotUpdate';
import '#module/features';
import { LoginMgr } from '#module/login/LoginMgr';
import { LoginMgrEventType } from '#module/login/LoginMgrEventType';
import { MainView } from '#module/main/views';
import { PlayerModule } from '#module/player/PlayerModule';
import { SettingModule } from '#module/setting/SettingModule';
import type { GetLoginGameCommonInfoR_LoginGame_S2C } from '#proxy/proto/LoginGameProto';

type CommonInfo = GetLoginGameCommonInfoR_LoginGame_S2C;

const MUSIC = 'bgm';
const FILE_RETRIES = 3;
/** Volumes that the game starts with. */
const VOLUMES = { bgmVolume: 0.7, voiceVolume: 1, soundVolume: 0.9 };

/** The root of the client: starts the login, hands its data to the stores, and opens the game. */
export class Main extends Listener {
  static get Ins(): Main {
    return single(Main);
  }

  /** What features take from the login before the modules enter the game. */
  readonly takeLogin: ((info: CommonInfo) => void)[] = [];
  /** What features start once the game's screens are open. */
  readonly startGame = [checkAndOpenAnnouncement];

  /** Everything that stands for the whole run. */
  open(): void {
    SDKMgr.Ins.nodeRecord(ReportType.InitGame);
    SDKMgr.Ins.startWatchError();
    this.openFiles();
    app.addListener(AppEvent.Hide, () => {
      engine.touches.cancelAll();
      AudioMgr.Ins.pauseAll();
      SDKMgr.Ins.sdk.onHide();
    });
    app.addListener(AppEvent.Show, () => {
      AudioMgr.Ins.resumeAll();
      SDKMgr.Ins.sdk.onShow();
    });
    setUpScreens();
    SettingModule.Ins.loadCacheData();
    AgentConfig.Ins.startHotUpdate = startHotUpdate;
    AgentConfig.Ins.publishForDebug = () =>
      import('#module/common/publishForDebug').then(({ publishForDebug }) => publishForDebug());
    LoginMgr.Ins.onPreloadParsed.push(openMessages);
    LoginMgr.Ins.addListener(LoginMgrEventType.GetUserInfoSucceed, this.startLogic, this);
    LoginMgr.Ins.start();
  }

  /** The list of the external files has its version in its name, where the host knows one. */
  private openFiles(): void {
    // Where the host has asked for it already. The login reports a damaged answer.
    const version = tryReadJson<VersionReply>(hostPage.remoAgent)?.data?.JSVer;
    const [folder, file] = DeviceUtils.IsXyx
      ? ['remote/ext-res', `version.${version ?? ''}.json`]
      : HotUpdateMgr.Ins
        ? [undefined, `version_${HotUpdateMgr.Ins.curJsVer}.json`]
        : [undefined, version && `version.${version}.json`];
    extAssetMgr.init(undefined, folder, file, FILE_RETRIES);
  }

  /** Also after a restart: the whole hand-over runs again. */
  private startLogic(_sender: LoginMgr, [info]: [CommonInfo]): void {
    this.initModule(info);
    if (AgentMgr.Ins.newRole) {
      AgentMgr.Ins.newRole = false;
      SDKMgr.Ins.nodeRecord(ReportType.CreateRole);
    }
    SDKMgr.Ins.nodeRecord(ReportType.StartGameLogic);
    this.initUI();
    TimeMgr.Ins.callLater(1, this.startMusic, this);
  }

  private initModule(info: CommonInfo): void {
    ModuleMgr.Ins.init();
    this.takePlayer(info);
    ModuleMgr.Ins.enterGame();
    CommonModule.Ins.updateModuleData(info);
  }

  /** What stands before all other stores; also after a lost line. */
  takePlayer(info: CommonInfo): void {
    const { playerInfo } = info;
    if (playerInfo?.info) PlayerModule.Ins.onRequestPlayerInfo(playerInfo.info);
    if (playerInfo?.playerVip) PlayerModule.Ins.updateVipInfo(playerInfo.playerVip);
    if (playerInfo?.playerMoney) WalletModule.Ins.updateForm(playerInfo.playerMoney);
    for (const take of this.takeLogin) take(info);
  }

  private initUI(): void {
    GameMgr.Ins.gameStrat();
    CommonModule.Ins.startGame();
    UIMgr.Ins.addCloseExclude(MainView);
    for (const start of this.startGame) start();
    UIMgr.Ins.open('PowerSavePanel', UILayerType.SideCover);
  }

  private startMusic(): void {
    const settings = Object.assign(SettingModule.Ins, VOLUMES);
    AudioMgr.Ins.init(ResPathUtils.getBgmPath(''), ResPathUtils.getSoundPath(''), {
      bgmEnabled: settings.bgmEnable,
      soundEnabled: settings.soundEnable,
      bgmVolume: settings.bgmVolume,
      soundVolume: settings.soundVolume,
    });
    AudioMgr.Ins.playBgm(MUSIC);
  }
}

import { checkAndOpenAnnouncement } from '#component/announcement/seenAnnouncements';
import { fightNews } from '#component/effect/fightNews';
import { setUpScreens } from '#component/setUpScreens';
import { AgentMgr } from '#core/agent/AgentMgr';
import { GameMgr } from '#core/manager/GameMgr';
import { ReportType } from '#core/sdk/ReportType';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { addToTestHandle } from '#core/stage/testHandle';
import { assets } from '#engine/assets/AssetManager';
import { PrefabAsset } from '#engine/assets/PrefabAsset';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { WalletModule } from '#framework/service/WalletModule';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BattleMgr } from '#module/battle/driver/BattleMgr';
import { CommonModule } from '#module/common/CommonModule';
import { PveEntranceConfig } from '#module/entrance/PveEntranceConfig';
import { ModuleMgr } from '#runtime/ModuleMgr';
import { single } from '#runtime/single';
import { TimeMgr } from '#runtime/TimeMgr';
import '#module/features';
import { SettingModule } from '#core/setting/SettingModule';
import { MainBtnConfig } from '#module/main/MainBtnConfig';
import { MainView } from '#module/main/views';
import { ReconnectMgr } from '#module/net/ReconnectMgr';
import { PlayerModule } from '#module/player/PlayerModule';
import { openAudio } from '#module/setting/openAudio';
import { ProxyLauncher } from '#proxy/ProxyLauncher';
import type { GetLoginGameCommonInfoR_LoginGame_S2C } from '#proxy/proto/LoginGameProto';

type CommonInfo = GetLoginGameCommonInfoR_LoginGame_S2C;

const MUSIC = 'bgm';

/** Seconds until the first screens have surely loaded, even on a slow connection. */
const START_TIME = 10;

/** Volumes that the game starts with. */
const VOLUMES = { bgmVolume: 0.7, voiceVolume: 1, soundVolume: 0.9 };

/** Lets tests wait for all pending answers before they turn the clock on; at most a second, as one may be lost. */
async function waitForAnswers(): Promise<void> {
  const end = performance.now() + 1000;
  do await new Promise((resolve) => setTimeout(resolve));
  while (SocketMgr.Ins.pendingCount && performance.now() < end);
}

/** Runs a command of the server. */
async function oper(cmd: string, extra: string): Promise<void> {
  const { GMModule } = await import('#module/gm/GMModule');
  GMModule.Ins.oper(cmd, extra);
}

/** The game behind the login, with all its features: hands the login's data to the stores, and opens the first screens. */
export class Game {
  static get Ins(): Game {
    return single(Game);
  }

  /** Callbacks of features that read the login's reply before the modules enter the game. */
  readonly takeLogin: ((info: CommonInfo) => void)[] = [];
  /** Callbacks that run once the game's screens are open. */
  readonly startGame = [checkAndOpenAnnouncement];
  private isPrepared = false;

  /** Sets up the features, once, before the game server can send its first message. */
  prepare(): void {
    if (this.isPrepared) return;
    this.isPrepared = true;
    setUpScreens();
    PlayerModule.Ins.showFightChange = fightNews.add;
    new ProxyLauncher().init();
    // The home screen's buttons. A new one would be an empty plate until its prefab has loaded.
    ResourceManager.sInstance.preload(Object.values(MainBtnConfig.BTN_PREFAB_BY_TYPE), PrefabAsset);
    const offerStores = () => addToTestHandle(ModuleMgr.stores);
    ModuleMgr.Ins.onStoreLoaded = offerStores;
    offerStores();
    addToTestHandle({ BattleMgr, WalletModule, EntityDataLoader, oper, answers: waitForAnswers });
    addToTestHandle({ GameMgr, SDKMgr, SocketMgr, AudioMgr, ModuleMgr, PveEntranceConfig });
  }

  /** Fills the stores and opens the screens after each login, also after a restart. */
  start(info: CommonInfo): void {
    this.initModule(info);
    if (AgentMgr.Ins.newRole) {
      AgentMgr.Ins.newRole = false;
      SDKMgr.Ins.nodeRecord(ReportType.CreateRole);
    }
    SDKMgr.Ins.nodeRecord(ReportType.StartGameLogic);
    this.initUI();
    TimeMgr.Ins.callLater(1, this.startMusic, this);
    TimeMgr.Ins.callLater(START_TIME, () => assets.fetchAhead());
  }

  private initModule(info: CommonInfo): void {
    ModuleMgr.Ins.init();
    this.takePlayer(info);
    ModuleMgr.Ins.enterGame();
    CommonModule.Ins.updateModuleData(info);
    ReconnectMgr.Ins.noteQuestions();
  }

  /** Fills the player's own stores, which all others rely on. Also called after a reconnect. */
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
    Object.assign(SettingModule.Ins, VOLUMES);
    openAudio();
    AudioMgr.Ins.playBgm(MUSIC);
  }
}

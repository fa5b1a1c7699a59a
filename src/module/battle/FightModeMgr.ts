import { type RequestFailure, RequestWaiter } from '#extension/socket/RequestWaiter';
import { JumpMgr } from '#framework/service/JumpMgr';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { addMainScreen } from '#framework/view/layer/mainScreens';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonModule } from '#module/common/CommonModule';
import { CommonModuleEventType } from '#module/common/CommonModuleEventType';
import { unlockInfo } from '#module/entrance/openInfo';
import { addEntrance, PveEntranceConfig } from '#module/entrance/PveEntranceConfig';
import { awaitGains } from '#module/net/lateGains';
import { NoticeType } from '#module/notice/NoticeType';
import { Feature } from '#proxy/proto/CommonProto';
import { BaseModule } from '#runtime/BaseModule';
import { i18n } from '#runtime/i18n';
import { MVCRegister } from '#runtime/MVCRegister';
import { single } from '#runtime/single';
import { BattleModule } from './BattleModule';
import { BattleMgr } from './driver/BattleMgr';
import { FightMode, type ModeBattles, modeHooks } from './fightMode';
import { BattleCustomParamsVo } from './vos/BattleCustomParamsVo';
import { BattleModuleConfig } from './vos/BattleModuleConfig';

/** Maximum number of repeats of a request that gets no reply. */
const MAX_REPEATS = 5;

/** Registers every declared fighting mode when the player enters the game, and undoes it when the player leaves. */
@MVCRegister
export class FightModeMgr extends BaseModule {
  static get Ins(): FightModeMgr {
    return single(FightModeMgr);
  }

  /** Modes whose records have been requested. */
  private readonly asked = new Set<FightMode>();
  /** Modes that have been registered since the player entered the game. */
  private readonly registered = new Set<FightMode>();
  private isInGame = false;
  private undo: (() => void)[] = [];

  override onLoad(): void {
    modeHooks.ask = (mode) => {
      this.asked.delete(mode);
      this.ask(mode);
    };
    modeHooks.join = (mode) => {
      if (!this.isInGame) return;
      this.start(mode);
      // The page of all modes may be open already.
      CommonModule.Ins.dispatchEvent(CommonModuleEventType.RefreshCommonEntranceView);
    };
    const typesOf = ({ rules }: FightMode) => Object.keys(rules.battles).map(Number);
    modeHooks.afterFight = (mode, tell) => BattleMgr.Ins.afterBattle(typesOf(mode), tell);
    modeHooks.isFighting = (mode) => BattleMgr.Ins.unseen(typesOf(mode)) !== undefined;
    modeHooks.recover = (mode, failure) => {
      // If the battle itself has arrived, its result shows what the player has won.
      if (!modeHooks.isFighting(mode)) awaitGains(failure);
      mode.ask();
    };
  }

  override onEnterGame(): void {
    this.asked.clear();
    this.isInGame = true;
    for (const mode of FightMode.all) this.start(mode);
    this.hear(CommonModule.Ins, CommonModuleEventType.UnlockTypeUpdate, () => {
      for (const mode of FightMode.all) this.ask(mode);
    });
  }

  override onUpdateData(): void {
    this.asked.clear();
    for (const mode of FightMode.all) this.ask(mode, true);
  }

  override onExitGame(): void {
    const { undo } = this;
    this.undo = [];
    for (const step of undo.reverse()) step();
    this.asked.clear();
    this.registered.clear();
    this.isInGame = false;
  }

  /** Requests the record of an unlocked mode, once until a new day or a reconnect. Repeats a lost request. */
  private ask(mode: FightMode, isAgain = false, repeats = 0): void {
    const { ask, feature } = mode.rules;
    if (!ask || this.asked.has(mode) || !UnlockMgr.Ins.checkPass(feature).allow) return;
    this.asked.add(mode);
    const onFailure = ({ reason }: RequestFailure) => {
      this.asked.delete(mode);
      if (reason === 'timeout' && repeats < MAX_REPEATS) this.ask(mode, isAgain, repeats + 1);
    };
    ask([new RequestWaiter(undefined, onFailure)], isAgain);
  }

  private start(mode: FightMode): void {
    if (this.registered.has(mode)) return;
    this.registered.add(mode);
    this.register(mode);
    this.ask(mode);
  }

  private register(mode: FightMode): void {
    const { feature, battles, dots = {}, entrance, screen } = mode.rules;
    if (screen) addMainScreen(screen.name);
    const open = (data?: unknown) => {
      // The screen may be open already, below the panel from which the player jumps.
      if (screen) UIMgr.Ins.closeByLayerType(UILayerType.View);
      this.open(mode, data);
    };
    JumpMgr.Ins.addModuleJumpConfig(feature, open);
    this.undo.push(() => JumpMgr.Ins.remoModuleJumpConfig(feature, open));
    for (const [type, rules] of Object.entries(battles)) this.registerBattles(mode, Number(type), rules);
    const row = PveEntranceConfig.ENTRANCE_CONFIG.get(feature);
    const { dotParent = row?.noticeType } = mode.rules;
    for (const [key, check] of Object.entries(dots)) {
      const dot = Number(key);
      if (dotParent !== undefined && dotParent !== dot) NoticeMgr.Ins.setChildType(dotParent, dot);
      NoticeMgr.Ins.registerCB(dot, check, undefined, feature);
    }
    if (!row) return;
    NoticeMgr.Ins.setChildType(NoticeType.CampaignMenu, row.noticeType);
    const getOpenInfo = () => {
      const info = unlockInfo(feature);
      return info.isOpen ? { ...info, ...entrance?.() } : info;
    };
    addEntrance({ ...row, getOpenInfo });
    this.undo.push(() => addEntrance(row));
  }

  private registerBattles(mode: FightMode, type: number, rules: ModeBattles): void {
    const { name, isPaidByReply, dress, later, ...config } = rules;
    const jumpFun = () => this.comeBack(mode);
    BattleModule.Ins.setConfig(type, new BattleModuleConfig({ jumpFun, ...config, name: i18n(name) }));
    const arrive = (_: unknown, [uuid]: unknown[]) => {
      const battle = BattleModule.Ins.getBattleByUUID(String(uuid));
      if (!battle) return;
      if (isPaidByReply) battle.markHandleRewarded();
      const params = dress?.(battle);
      if (params) {
        const allParams = Object.assign(new BattleCustomParamsVo(), { battleType: type }, params);
        battle.clientKey = BattleModule.Ins.cacheCustomParams(allParams);
      }
      battle.isAwaited = true;
      if (later) later(battle);
      else BattleMgr.Ins.startBattle(type);
    };
    BattleMgr.Ins.addListener(type, arrive, this);
    this.undo.push(() => {
      BattleModule.Ins.removeConfig(type);
      BattleMgr.Ins.removeListener(type, arrive, this);
    });
  }

  private open({ rules }: FightMode, data?: unknown): void {
    const { open, screen } = rules;
    if (open) {
      open(data);
      return;
    }
    // The way back from the mode's screen leads to the page of all modes.
    CommonModule.Ins.switchMainState(Feature.Campaign);
    if (screen) UIMgr.Ins.open(screen.name, UILayerType.FullScreen, data);
  }

  /** Opens the mode's screen after a battle, unless it is still open. */
  private comeBack(mode: FightMode): void {
    const { screen } = mode.rules;
    if (!screen || !UIMgr.Ins.isOpenAndShowed(screen)) this.open(mode);
  }
}

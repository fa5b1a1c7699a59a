import { AgentMgr } from '#core/agent/AgentMgr';
import { PerformType } from '#core/constant/ClientEnum';
import { GameMgr } from '#core/manager/GameMgr';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { CmdType } from '#core/sdk/SdkInterface';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { engine } from '#engine/Engine';
import { JumpMgr } from '#framework/service/JumpMgr';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { MomentMgr, MomentRank } from '#framework/view/MomentMgr';
import {
  ExclusiveGroup,
  MutuallyExclusiveViewOrder as Order,
  UIEventType,
  UILayerType,
} from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { findViewRef } from '#framework/view/viewRef';
import { MainView } from '#module/main/views';
import { Feature, UnlockType } from '#proxy/proto/CommonProto';
import type { GetLoginGameCommonInfoR_LoginGame_S2C } from '#proxy/proto/LoginGameProto';
import { BaseModule } from '#runtime/BaseModule';
import { ModuleMgr } from '#runtime/ModuleMgr';
import { MVCRegister } from '#runtime/MVCRegister';
import { single } from '#runtime/single';
import { Absence } from './Absence';
import { type CommonEvents, CommonModuleEventType } from './CommonModuleEventType';
import { Answer, type CommonTip } from './CommonTip';
import { handOver } from './loginParts';
import { menuStates } from './menuStates';
import { NewFeatures } from './NewFeatures';
import { type OrderCallOptions, type OrderCommand, OrderCommands, OrderCommendType } from './OrderCommands';
import { setUpServices } from './setUpServices';
import { AnnouncementPanel, CommonRewardView, CommonTipsDialog, ModuleOpenView } from './views';

/** Switches between the main screens, announces newly opened features and hands the login's data to the stores. */
@MVCRegister
export class CommonModule extends BaseModule<CommonEvents> {
  static get Ins(): CommonModule {
    return single(CommonModule);
  }

  /** Developer setting: offers to skip battles. */
  isSkipBattleBtn = false;
  private _state = 0;
  private readonly features = new NewFeatures();
  private readonly absence = new Absence();
  private readonly orders = new Map<OrderCommendType, OrderCommands>();

  /** `Feature` of the current main screen; 0 before the first one opens. */
  get state(): number {
    return this._state;
  }

  override onLoad(): void {
    setUpServices();
    // Default jumps; stores replace them where a jump opens more than the main screen.
    for (const state of menuStates.keys())
      JumpMgr.Ins.addModuleJumpConfig(state, () => this.switchMainState(state, true));
    GameMgr.Ins.beforeRestart.push(() => this.dispatchEvent(CommonModuleEventType.BeforeRestart));
  }

  override onEnterGame(): void {
    this.features.reset();
    UIMgr.Ins.addMutuallyExclusive(ExclusiveGroup.Group1, [AnnouncementPanel], Order.Announcement);
    UIMgr.Ins.addMutuallyExclusive(ExclusiveGroup.Group1, [ModuleOpenView], Order.ModuleOpenView);
    this.hear(UIMgr.Ins, UIEventType.Close, this.onViewClosed);
    this.hear(UIMgr.Ins, UIEventType.OpenFailed, this.onViewFailed);
    this.switchMainState(Feature.Risk, true);
    this.absence.watch();
    if (SDKMgr.Ins.getPerformConfig(PerformType.AdvFunction, 0) === 1) {
      SDKMgr.Ins.sdk.cmd({ type: CmdType.CreatorAndLoadAdvertisement });
    }
  }

  override onExitGame(): void {
    MomentMgr.Ins.clear();
    UIMgr.Ins.removeMutuallyExclusive([AnnouncementPanel, ModuleOpenView]);
    this.absence.stop();
    this.orders.clear();
  }

  /** Opens the bottom menu. */
  startGame(): void {
    UIMgr.Ins.open(MainView, UILayerType.Menu);
  }

  /** The account has logged in on another device: disconnects, and doesn't reconnect until the next login. */
  leaveToOtherDevice(): void {
    this.absence.stop();
    AgentMgr.Ins.manualClose();
  }

  /** Fills the stores, after the login and after each reconnect. */
  updateModuleData(info: GetLoginGameCommonInfoR_LoginGame_S2C): void {
    handOver(info);
  }

  // --- main screens ---

  /** Opens a main screen, passing it `args`. With `force` also the current one, which closes the views above it. */
  switchMainState(state: number, force = false, ...args: unknown[]): void {
    if (state === this._state && !force) return;
    this.dispatchEvent(CommonModuleEventType.MainViewBtnClick, this._state, state);
    const next = menuStates.get(state);
    if (!next) return;
    if (next.isLock) {
      next.showLockTip();
      return;
    }
    UIMgr.Ins.closeByLayerType(UILayerType.View);
    next.open(args);
    this.noteVisit(`menu${state}`);
    this.setState(state);
  }

  isStateValid(state: number): boolean {
    return menuStates.get(state)?.isLock === false;
  }

  // --- features that have opened ---

  /** Call this when unlock conditions of these kinds may have been met. Returns the features that are new. */
  updateWaitShowModuleByType(kinds: readonly number[]) {
    // Must come first: a feature is only announced if a jump or a button leads to it.
    ModuleMgr.Ins.openFeatures();
    const opened = this.features.update(kinds);
    NoticeMgr.Ins.updateFeatures();
    this.dispatchEvent(CommonModuleEventType.UnlockTypeUpdate);
    return opened;
  }

  /** Announces the features that the adventure's progress has opened; the first call only notes what was open. */
  onHangUpLayerUpdate(): void {
    this.features.announce(this.updateWaitShowModuleByType([UnlockType.HangUpSection]));
    for (const { viewName } of menuStates.values()) {
      const data = () => (this.getNextModuleIds(viewName)?.length ? { viewName } : undefined);
      // The features' icons fly to their buttons on this screen, so the announcement waits until it is shown.
      const moment = { rank: MomentRank.Feature, over: findViewRef(viewName), data };
      if (data()) MomentMgr.Ins.show(ModuleOpenView, moment);
    }
  }

  /** Features still to be announced on a screen, or on any screen if there is no `viewName`. */
  getNextModuleIds(viewName?: string) {
    return this.features.getNext(viewName);
  }

  addHasShowModule(id: number): void {
    this.features.forget(id);
  }

  /** A button of a main screen was used: the feature behind it no longer needs an announcement. */
  noteVisit(button: string): void {
    this.features.visit(button);
  }

  /** Shows performance figures over the game. */
  setDebugDisplayStats(on: boolean): void {
    engine.displaysStats = on;
  }

  // --- commands that run after a reward ---

  addOrderCommend(type: OrderCommendType, command: OrderCommand): void {
    const commands = this.orders.get(type) ?? new OrderCommands();
    this.orders.set(type, commands);
    commands.add(command);
  }

  removeOrderCommend(type: OrderCommendType, command: OrderCommand): boolean {
    return this.orders.get(type)?.remove(command) ?? false;
  }

  /** Runs the first command from this order on that has something to show. `isOver`: the previous one has ended. */
  callOrderCommend(
    type: OrderCommendType,
    from: number,
    options: OrderCallOptions = {},
    isOver = false,
  ): boolean {
    const commands = this.orders.get(type);
    if (!commands || commands.block) return false;
    commands.call(from, options, isOver);
    return true;
  }

  blockOrderCommend(type: OrderCommendType, block: boolean): boolean {
    const commands = this.orders.get(type);
    if (commands) commands.block = block;
    return commands !== undefined;
  }

  /** Asks the player to confirm, or confirms by itself if "don't ask again today" was ticked. */
  showCommonTip(tip: CommonTip): void {
    const { cb, source, clickCB, onConfirm } = tip;
    if (cb && source && UserCacheMgr.Ins.getTodayData<{ isSkip?: boolean }>(source)?.isSkip) {
      clickCB?.({ type: Answer.Confirm });
      onConfirm?.();
    } else UIMgr.Ins.open(CommonTipsDialog, UILayerType.View, tip);
  }

  private setState(state: number): void {
    this._state = state;
    this.dispatchEvent(CommonModuleEventType.SwitchMainViewSubView, state);
  }

  /** If a main screen couldn't load, the last one still shows. The menu must say so, or a second tap would do nothing. */
  private onViewFailed(name: string): void {
    if (menuStates.get(this._state)?.viewName !== name) return;
    const { mainScreen } = UIMgr.Ins.place;
    const remaining = [...menuStates].find(([, { viewName }]) => viewName === mainScreen)?.[0];
    // The screens of the modes, which the menu doesn't list, belong to the page of all modes.
    this.setState(remaining ?? (mainScreen ? Feature.Campaign : 0));
  }

  private onViewClosed(name: string): void {
    if (name === CommonRewardView.name) this.callOrderCommend(OrderCommendType.OnRewardGet, 0);
  }
}

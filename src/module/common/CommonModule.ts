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
import { NoticeType } from '#module/notice/NoticeType';
import { Feature, UnlockType } from '#proxy/proto/CommonProto';
import type { GetLoginGameCommonInfoR_LoginGame_S2C } from '#proxy/proto/LoginGameProto';
import { BaseModule } from '#runtime/BaseModule';
import { ModuleMgr } from '#runtime/ModuleMgr';
import { MVCRegister } from '#runtime/MVCRegister';
import { single } from '#runtime/single';
import { Absence } from './Absence';
import { type CommonEvents, CommonModuleEventType } from './CommonModuleEventType';
import type { CommonTip } from './CommonTip';
import { handOver } from './loginParts';
import { menuStates } from './menuStates';
import { NewFeatures } from './NewFeatures';
import { type OrderCallOptions, type OrderCommand, OrderCommands, OrderCommendType } from './OrderCommands';
import { setUpServices } from './setUpServices';
import { AnnouncementPanel, CommonRewardView, CommonTipsDialog, ModuleOpenView } from './views';

/** The shell of the running game: its main screens, what they announce, and the way in and back. */
@MVCRegister
export class CommonModule extends BaseModule<CommonEvents> {
  static get Ins(): CommonModule {
    return single(CommonModule);
  }

  /** For developers: offers to skip battles. */
  isSkipBattleBtn = false;
  private _state = 0;
  private readonly features = new NewFeatures();
  private readonly absence = new Absence();
  private readonly orders = new Map<OrderCommendType, OrderCommands>();

  /** The main screen that shows; 0 before the first. */
  get state(): number {
    return this._state;
  }

  override onLoad(): void {
    setUpServices();
    // Stores with more to show on the way put their own in its place.
    for (const state of menuStates.keys())
      JumpMgr.Ins.addModuleJumpConfig(state, () => this.switchMainState(state, true));
    GameMgr.Ins.beforeRestart.push(() => this.dispatchEvent(CommonModuleEventType.BeforeRestart));
  }

  override onEnterGame(): void {
    this.features.reset();
    UIMgr.Ins.addMutuallyExclusive(ExclusiveGroup.Group1, [AnnouncementPanel], Order.Announcement);
    UIMgr.Ins.addMutuallyExclusive(ExclusiveGroup.Group1, [ModuleOpenView], Order.ModuleOpenView);
    this.hear(UIMgr.Ins, UIEventType.Close, this.onViewClosed);
    this.switchMainState(Feature.Risk, true);
    this.absence.watch();
    if (SDKMgr.Ins.getPerformConfig(PerformType.AdvFunction, 0) === 1) {
      SDKMgr.Ins.sdk.cmd({ type: CmdType.CreatorAndLoadAdvertisement });
    }
  }

  override onExitGame(): void {
    MomentMgr.Ins.clear();
    NoticeMgr.Ins.removeCB(NoticeType.CampaignMenu);
    UIMgr.Ins.removeMutuallyExclusive([AnnouncementPanel, ModuleOpenView]);
    this.absence.stop();
    this.orders.clear();
  }

  /** Opens the bottom menu. */
  startGame(): void {
    UIMgr.Ins.open(MainView, UILayerType.Menu);
  }

  /** The account plays on elsewhere: until the next login the line must not come back by itself. */
  leaveToOtherDevice(): void {
    this.absence.stop();
    AgentMgr.Ins.manualClose();
  }

  /** Fills the stores, after the login and after each reconnect. */
  updateModuleData(info: GetLoginGameCommonInfoR_LoginGame_S2C): void {
    handOver(info);
  }

  // --- main screens ---

  /** With `force` also when it shows already, so that what covers it goes. Its view gets the further values. */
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
    this._state = state;
    this.noteVisit(`menu${state}`);
    this.dispatchEvent(CommonModuleEventType.SwitchMainViewSubView, state);
  }

  isStateValid(state: number): boolean {
    return menuStates.get(state)?.isLock === false;
  }

  // --- features that have opened ---

  /** To be called when conditions of these kinds may have been met. */
  updateWaitShowModuleByType(kinds: readonly number[]) {
    // Whoever announces a feature looks for the ways to it.
    ModuleMgr.Ins.openFeatures();
    const opened = this.features.update(kinds);
    NoticeMgr.Ins.updateFeatures();
    this.dispatchEvent(CommonModuleEventType.UnlockTypeUpdate);
    return opened;
  }

  /** The adventure has gone on: features that it opens are announced, unless this is the first news of it. */
  onHangUpLayerUpdate(): void {
    this.features.announce(this.updateWaitShowModuleByType([UnlockType.HangUpSection]));
    for (const { viewName } of menuStates.values()) {
      const data = () => (this.getNextModuleIds(viewName)?.length ? { viewName } : undefined);
      // The player must know where they have flown to, so they wait until he is there.
      const moment = { rank: MomentRank.Feature, over: findViewRef(viewName), data };
      if (data()) MomentMgr.Ins.show(ModuleOpenView, moment);
    }
  }

  /** What waits to be announced on a screen, or on any. */
  getNextModuleIds(viewName?: string) {
    return this.features.getNext(viewName);
  }

  addHasShowModule(id: number): void {
    this.features.forget(id);
  }

  /** A button of a main screen was used, by the guide's advice or without: nobody has to be shown it any more. */
  noteVisit(button: string): void {
    this.features.visit(button);
  }

  /** Figures on speed over the picture. */
  setDebugDisplayStats(on: boolean): void {
    engine.displaysStats = on;
  }

  // --- what follows a reward ---

  addOrderCommend(type: OrderCommendType, command: OrderCommand): void {
    const commands = this.orders.get(type) ?? new OrderCommands();
    this.orders.set(type, commands);
    commands.add(command);
  }

  removeOrderCommend(type: OrderCommendType, command: OrderCommand): boolean {
    return this.orders.get(type)?.remove(command) ?? false;
  }

  /** Runs the first command from an order on that has something to show. `isOver`: the last one is done. */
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

  /** Asks the player, unless a tick has answered for today. */
  showCommonTip(tip: CommonTip): void {
    const { cb, source, clickCB } = tip;
    if (cb && source && UserCacheMgr.Ins.getTodayData<{ isSkip?: boolean }>(source)?.isSkip) {
      clickCB?.({ type: 1 });
    } else UIMgr.Ins.open(CommonTipsDialog, UILayerType.View, tip);
  }

  private onViewClosed(name: string): void {
    if (name === CommonRewardView.name) this.callOrderCommend(OrderCommendType.OnRewardGet, 0);
  }
}

import { Node } from '#engine/scene/Node';
import { fetchView } from '#framework/view/fetchView';
import { UIEventType, UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { findViewRef } from '#framework/view/viewRef';
import { EntityDataParser, type HeldReward } from '#module/common/entites/EntityDataParser';
import { BattleType } from '#proxy/proto/BattleProto';
import { LoginGameProxy } from '#proxy/proxy/LoginGameProxy';
import { type EventHandler, Listener } from '#runtime/Listener';
import { LogMgr } from '#runtime/LogMgr';
import { single } from '#runtime/single';
import { TimeMgr } from '#runtime/TimeMgr';
import { BattleModule, BattleModuleEventType } from '../BattleModule';
import { BattleShellView } from '../views';
import type { BattleVo } from '../vos/BattleVo';
import { BattleRuntime } from './BattleRuntime';
import { BattleStage } from './BattleStage';
import { HeldNews } from './HeldNews';

const RESULT_VIEW = 'BattleResultView';

/** Leads every battle from its arrival through its screen and its result to its end. */
export class BattleMgr {
  static get Ins(): BattleMgr {
    return single(BattleMgr);
  }

  /** Announces new battles; its events are battle types. */
  private readonly arrivals = new Listener();
  /** Battle types whose modes have their own screens open. */
  private readonly shownModes = new Set<number>();
  /** Hidden node for the battles that no screen shows. */
  private hiddenBattles: Node | undefined;
  private readonly stage = new BattleStage();
  /** Id of the battle whose result is shown; empty if none is. */
  private resultUuid = '';
  /** Effects of battles, held back until the player has seen how they end. */
  private readonly news = new HeldNews();
  /** Battles that `endBattle` is working on, as closing their screens may call it again. */
  private readonly ending = new Set<string>();
  private isLeaving = false;
  /** True while a battle makes room for the next of its type on the same screen. */
  private isGoingOn = false;

  constructor() {
    const { ReceiveNewBattle } = BattleModuleEventType;
    BattleModule.Ins.addListener(ReceiveNewBattle, (_, values) => this.announce(String(values[0])), this);
    UIMgr.Ins.addListener(UIEventType.Close, (_, [name]) => this.onViewClosed(name), this);
    // The data after a new login include all effects of battles. Held effects come first, or they would count twice.
    for (const reply of ['LoginGameR', 'GetLoginGameCommonInfoR'] as const) {
      LoginGameProxy.Ins.listen(reply, () => this.news.tellAll());
    }
  }

  /** Creates the hidden node for battles without a screen, below `node`. */
  init(node: Node): void {
    this.hiddenBattles?.destroy();
    this.hiddenBattles = new Node('Battles');
    this.hiddenBattles.drawn = false;
    node.addChild(this.hiddenBattles);
    this.shownModes.clear();
    this.forget();
    this.isLeaving = false;
  }

  /** The player leaves the game: all screens close now, and no battle may open another. */
  leaveGame(): void {
    this.forget();
    this.isLeaving = true;
  }

  /** Calls the handler with [uuid] for every new battle of a type. */
  addListener(battleType: number, handler: EventHandler, owner?: unknown): void {
    this.arrivals.addListener(battleType, handler, owner);
  }

  removeListener(battleType: number, handler: EventHandler, owner?: unknown): void {
    this.arrivals.removeListener(battleType, handler, owner);
  }

  /** Plays the newest battle of a type that hasn't been started yet. */
  startBattle(battleType: number): void {
    const battle = BattleModule.Ins.battles.findLast(
      (waiting) => waiting.battleType === battleType && !waiting.isStarted,
    );
    if (battle) this.show(battle);
  }

  replayBattle(uuid: string): void {
    const battle = BattleModule.Ins.getBattleByUUID(uuid);
    if (battle) this.show(battle);
  }

  /** The runtime of a battle type, created on first use. */
  getRuntime(battleType: number): BattleRuntime {
    const known = BattleModule.Ins.getRuntime(battleType);
    if (known) return known;
    this.hiddenBattles ??= new Node('Battles');
    const runtime = new BattleRuntime(battleType, this.hiddenBattles);
    BattleModule.Ins.setRuntime(battleType, runtime);
    return runtime;
  }

  /** Whether a battle of this type is played; without a type any but the adventure, which is nearly always played. */
  isInBattle(battleType?: number): boolean {
    if (battleType !== undefined) return BattleModule.Ins.getRuntime(battleType)?.isInBattle ?? false;
    return BattleModule.Ins.runtimes.some(
      (runtime) => runtime.battleType !== BattleType.EBattleTypeHangUpSystem && runtime.isInBattle,
    );
  }

  /** Whether the player watches a battle or its result. The adventure doesn't count. */
  get isWatched(): boolean {
    return this.stage.uuid !== '';
  }

  onViewShow(battleType: number): void {
    this.shownModes.add(battleType);
  }

  onViewHide(battleType: number): void {
    this.shownModes.delete(battleType);
  }

  /** Calls `tell` once the newest battle of these types has been watched, skipped or left; at once if there is none. */
  afterBattle(battleTypes: readonly number[], tell: () => void): void {
    this.news.add(this.unseen(battleTypes), tell);
  }

  /** The newest battle of these types that the player hasn't watched, skipped or left yet. */
  unseen(battleTypes: readonly number[]): BattleVo | undefined {
    return BattleModule.Ins.battles.findLast(
      ({ battleType, isAwaited, isSeen }) => battleTypes.includes(battleType) && isAwaited && !isSeen,
    );
  }

  /** Shows the result of a battle that was played or skipped, or of which the mode shows only the result. */
  showBattleResulet(uuid: string): void {
    const battle = BattleModule.Ins.getBattleByUUID(uuid);
    if (!battle) this.endBattle(uuid);
    else if (isAdventure(battle)) this.showResult(battle);
    else this.stage.enter({ uuid, begin: () => this.showResult(battle) });
  }

  /** Ends a battle, played or not: closes its screen, returns to its mode and removes its record. */
  endBattle(uuid: string): void {
    const battle = BattleModule.Ins.getBattleByUUID(uuid);
    const runtime = battle
      ? BattleModule.Ins.getRuntime(battle.battleType)
      : BattleModule.Ins.runtimes.find((other) => other.uuid === uuid);
    const battleType = battle?.battleType ?? runtime?.battleType;
    if (battleType === undefined || this.isLeaving || this.ending.has(uuid)) return;
    this.ending.add(uuid);
    if (battle && !battle.isSeen) this.tellOver(battle);
    if (battle) BattleModule.Ins.closeBattle(battle);
    if (this.resultUuid === uuid) this.resultUuid = '';
    runtime?.leave(uuid);
    // Another battle may have the screen: then nothing is closed, and the player stays there.
    const isOver = (this.stage.leave(uuid) || !this.stage.uuid) && !this.isGoingOn;
    if (isOver || battleType === BattleType.EBattleTypeHangUpSystem) {
      const { closeView, shell, jumpFun, isModal } = BattleModule.Ins.getConfig(battleType) ?? {};
      if (closeView) attempt(closeView);
      else if (runtime) UIMgr.Ins.close(shell ?? BattleShellView);
      if (jumpFun && !isModal && !this.shownModes.has(battleType)) attempt(jumpFun);
    }
    if (battle) this.remove(battle);
    this.ending.delete(uuid);
    this.stage.next();
  }

  /** Writes the battle's report to the log. */
  debugPrint(uuid: string): void {
    const battle = BattleModule.Ins.getBattleByUUID(uuid);
    BattleModule.Ins.log('战报', battle && JSON.stringify(battle));
  }

  private forget(): void {
    this.stage.clear();
    this.news.clear();
    this.resultUuid = '';
  }

  private announce(uuid: string): void {
    const battle = BattleModule.Ins.getBattleByUUID(uuid);
    if (!battle) return;
    const runtime = BattleModule.Ins.getRuntime(battle.battleType);
    if (runtime?.isInBattle) {
      runtime._view?.battle_main.loadAhead(battle.teams.flatMap(({ entities }) => [...entities]));
    }
    // Held by the parser, so that it isn't added again if items or money are reloaded during the fight.
    const reward = battle.clientReward && EntityDataParser.Ins.holdBack(battle.clientReward);
    if (reward) this.news.add(battle, () => takeReward(battle, reward), reward.drop);
    this.arrivals.dispatchEvent(battle.battleType, uuid);
    // The mode takes the reward from the reply to its request.
    if (battle.isRewadHanled()) reward?.drop();
    // No mode will show this battle, so its effects needn't wait.
    if (!battle.isAwaited) this.tellOver(battle);
  }

  private show(battle: BattleVo): void {
    const { battleType, uuid } = battle;
    battle.isAwaited = true;
    battle.isStarted = true;
    if (isAdventure(battle)) {
      this.play(battle);
      return;
    }
    // Loaded ahead, as the connection may be lost by the end of the battle.
    void fetchView(findViewRef(RESULT_VIEW));
    const last = BattleModule.Ins.getBattleByUUID(this.stage.uuid);
    if (last && last !== battle && last.battleType === battleType) this.goOnFrom(last);
    this.stage.enter({ uuid, begin: () => this.play(battle) });
  }

  /** Ends the last battle for the next of its type, without waiting for the player to close its result and screen. */
  private goOnFrom({ uuid, battleType, isSeen }: BattleVo): void {
    if (!isSeen || this.getRuntime(battleType).unfinished) return;
    this.isGoingOn = !this.stage.isAwaited;
    if (this.resultUuid === uuid) {
      BattleModule.Ins.dispatchEvent(BattleModuleEventType.ForceCloseBattleResultView);
    }
    this.endBattle(uuid);
    this.isGoingOn = false;
  }

  private play({ uuid, battleType }: BattleVo): void {
    if (this.resultUuid === uuid) this.resultUuid = '';
    this.getRuntime(battleType).prepare(uuid);
    const { openView, shell = BattleShellView } = BattleModule.Ins.getConfig(battleType) ?? {};
    if (!openView) UIMgr.Ins.open(shell, UILayerType.View, { battleType });
    else if (!attempt(() => [openView()])) this.endBattle(uuid);
  }

  private showResult(battle: BattleVo): void {
    const { battleType, uuid } = battle;
    const { openResultView } = BattleModule.Ins.getConfig(battleType) ?? {};
    this.tellOver(battle);
    if (BattleModule.Ins.checkIsUseCustomResultViewByBattleType(battleType)) {
      BattleModule.Ins.dispatchEvent(BattleModuleEventType.CustomResultView, uuid);
    } else if (openResultView) {
      // With true, the battle's screen stays open, for a replay or for the next battle.
      if (attempt(() => openResultView(uuid)) !== true) this.endBattle(uuid);
    } else if (findViewRef(RESULT_VIEW)) {
      this.resultUuid = uuid;
      UIMgr.Ins.open(RESULT_VIEW, UILayerType.View, { uuid });
    } else this.endBattle(uuid);
  }

  /** Releases the battle's effects, once it has been watched, skipped or left, or if no mode shows it. */
  private tellOver(battle: BattleVo): void {
    this.news.tell(battle);
    BattleModule.Ins.dispatchEvent(BattleModuleEventType.OneBattleOver, battle.uuid);
  }

  /** Removes the battle, and older ones of its type that were never played. */
  private remove(battle: BattleVo): void {
    const { battles } = BattleModule.Ins;
    for (const older of battles.slice(0, battles.indexOf(battle))) {
      if (older.battleType !== battle.battleType || older.isStarted) continue;
      this.news.tell(older);
      BattleModule.Ins.removeBattle(older.uuid);
    }
    BattleModule.Ins.removeBattle(battle.uuid);
  }

  /**
   * Ends the battle if its screen or result has closed without doing so, as when the result couldn't be loaded, or the
   * battle's screen was closed while it was loading. Otherwise the player couldn't leave the battle.
   */
  private onViewClosed(name: unknown): void {
    const { resultUuid } = this;
    const { uuid } = this.stage;
    const battle = BattleModule.Ins.getBattleByUUID(uuid);
    const { openView, shell = BattleShellView } = BattleModule.Ins.getConfig(battle?.battleType ?? 0) ?? {};
    const isResult = name === RESULT_VIEW && resultUuid !== '';
    const isShell = battle !== undefined && !openView && name === shell.name && resultUuid !== uuid;
    if (!isResult && !isShell) return;
    // The screen may have closed for a replay or for the next battle, which begins right after this event.
    TimeMgr.Ins.callFew(() => {
      if (isResult && this.resultUuid === resultUuid) this.endBattle(resultUuid);
      if (isShell && this.stage.uuid === uuid && !UIMgr.Ins.isOpen(shell)) this.endBattle(uuid);
    });
  }
}

/** Adds a battle's reward to the player's possessions, once. */
function takeReward(battle: BattleVo, reward: HeldReward): void {
  if (battle.isRewadHanled()) return;
  battle.markHandleRewarded();
  reward.give();
}

const isAdventure = ({ battleType }: BattleVo) => battleType === BattleType.EBattleTypeHangUpSystem;

/** Calls a mode's callback. An error in it must not keep the player in the battle. */
function attempt(hook: () => unknown): unknown {
  try {
    return hook();
  } catch (error) {
    LogMgr.logError("A battle mode's callback failed", error);
    return undefined;
  }
}

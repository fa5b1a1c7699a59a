import { Node } from '#engine/scene/Node';
import { UIEventType, UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { findViewRef } from '#framework/view/viewRef';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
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

const RESULT = 'BattleResultView';

/** Leads every battle from its arrival through its screen and its result to its end. */
export class BattleMgr {
  static get Ins(): BattleMgr {
    return single(BattleMgr);
  }

  /** Battle types are its events. */
  private readonly arrivals = new Listener();
  /** The modes whose own screens are open. */
  private readonly shownModes = new Set<number>();
  private rest: Node | undefined;
  private readonly stage = new BattleStage();
  /** Whose result is to be seen. */
  private judged = '';
  /** What has come of battles that the player hasn't seen to their end. */
  private readonly news = new HeldNews();
  /** Which battles are just being left: closing their screens may ask for that once more. */
  private readonly ending = new Set<string>();
  private isLeaving = false;
  /** The next battle of its type follows on the same screen. */
  private isGoingOn = false;

  constructor() {
    const { ReceiveNewBattle } = BattleModuleEventType;
    BattleModule.Ins.addListener(ReceiveNewBattle, (_, values) => this.announce(String(values[0])), this);
    UIMgr.Ins.addListener(UIEventType.Close, (_, [name]) => this.onViewClosed(name), this);
    // What the server tells after a new login holds all that came of battles until then, and must not count twice.
    for (const reply of ['LoginGameR', 'GetLoginGameCommonInfoR'] as const) {
      LoginGameProxy.Ins.listen(reply, () => this.news.tellAll());
    }
  }

  /** Takes the node below which battles live that nobody shows. */
  init(node: Node): void {
    this.rest?.destroy();
    this.rest = new Node('Battles');
    this.rest.drawn = false;
    node.addChild(this.rest);
    this.shownModes.clear();
    this.forget();
    this.isLeaving = false;
  }

  /** The player leaves the game: all screens close now, and no battle may open another. */
  leaveGame(): void {
    this.forget();
    this.isLeaving = true;
  }

  /** Hears of every new battle of a type: the handler gets [uuid]. */
  addListener(battleType: number, handler: EventHandler, owner?: unknown): void {
    this.arrivals.addListener(battleType, handler, owner);
  }

  removeListener(battleType: number, handler: EventHandler, owner?: unknown): void {
    this.arrivals.removeListener(battleType, handler, owner);
  }

  /** Plays the newest battle of a type that waits for it. */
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

  /** The battles of a type; made when there are none yet. */
  getRuntime(battleType: number): BattleRuntime {
    const known = BattleModule.Ins.getRuntime(battleType);
    if (known) return known;
    this.rest ??= new Node('Battles');
    const runtime = new BattleRuntime(battleType, this.rest);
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

  onViewShow(battleType: number): void {
    this.shownModes.add(battleType);
  }

  onViewHide(battleType: number): void {
    this.shownModes.delete(battleType);
  }

  /** Calls `tell` once the newest battle of these types has been watched, skipped or left; at once where none is. */
  afterBattle(battleTypes: readonly number[], tell: () => void): void {
    const battle = BattleModule.Ins.battles.findLast(
      ({ battleType, isAwaited, isSeen }) => battleTypes.includes(battleType) && isAwaited && !isSeen,
    );
    this.news.add(battle, tell);
  }

  /** A battle has been played, or skipped, or its mode shows nothing but the result. */
  showBattleResulet(uuid: string): void {
    const battle = BattleModule.Ins.getBattleByUUID(uuid);
    if (!battle) this.endBattle(uuid);
    else if (isAdventure(battle)) this.showResult(battle);
    else this.stage.enter({ uuid, begin: () => this.showResult(battle) });
  }

  /** The player leaves a battle, whether it has been played or not. Once for each. */
  endBattle(uuid: string): void {
    const battle = BattleModule.Ins.getBattleByUUID(uuid);
    const runtime = battle
      ? BattleModule.Ins.getRuntime(battle.battleType)
      : BattleModule.Ins.runtimes.find((other) => other.uuid === uuid);
    const battleType = battle?.battleType ?? runtime?.battleType;
    if (battleType === undefined || this.isLeaving || this.ending.has(uuid)) return;
    this.ending.add(uuid);
    if (battle && !battle.isSeen) this.tellOver(battle);
    if (this.judged === uuid) this.judged = '';
    runtime?.leave(uuid);
    // Another battle may have the screen: then nothing is closed, and the player stays where he is.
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
    this.judged = '';
  }

  private announce(uuid: string): void {
    const battle = BattleModule.Ins.getBattleByUUID(uuid);
    if (!battle) return;
    const runtime = BattleModule.Ins.getRuntime(battle.battleType);
    if (runtime?.isInBattle) {
      runtime._view?.battle_main.loadAhead(battle.teams.flatMap(({ entities }) => [...entities]));
    }
    if (battle.clientReward) this.news.add(battle, () => takeReward(battle));
    this.arrivals.dispatchEvent(battle.battleType, uuid);
    // Nobody will show it: then nothing has to wait for that.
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
    const last = BattleModule.Ins.getBattleByUUID(this.stage.uuid);
    if (last && last !== battle && last.battleType === battleType) this.goOnFrom(last);
    this.stage.enter({ uuid, begin: () => this.play(battle) });
  }

  /** A mode that goes on by itself waits for nobody to close the result of its last battle, nor its screen. */
  private goOnFrom({ uuid, battleType, isSeen }: BattleVo): void {
    if (!isSeen || this.getRuntime(battleType).unfinished) return;
    this.isGoingOn = !this.stage.isAwaited;
    if (this.judged === uuid) {
      BattleModule.Ins.dispatchEvent(BattleModuleEventType.ForceCloseBattleResultView);
    }
    this.endBattle(uuid);
    this.isGoingOn = false;
  }

  private play({ uuid, battleType }: BattleVo): void {
    if (this.judged === uuid) this.judged = '';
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
      // True: the screen stays, for the same battle once more or for the next one.
      if (attempt(() => openResultView(uuid)) !== true) this.endBattle(uuid);
    } else if (findViewRef(RESULT)) {
      this.judged = uuid;
      UIMgr.Ins.open(RESULT, UILayerType.View, { uuid });
    } else this.endBattle(uuid);
  }

  /** It has been watched, skipped or left, or nobody will show it: now everybody may hear how it ends. */
  private tellOver(battle: BattleVo): void {
    this.news.tell(battle);
    BattleModule.Ins.dispatchEvent(BattleModuleEventType.OneBattleOver, battle.uuid);
  }

  /** Older ones of its type that were never played go along. */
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
   * What goes without a word must not leave the player in a battle: a result that couldn't be loaded, or a battle
   * screen that was closed before it was there.
   */
  private onViewClosed(name: unknown): void {
    const { judged } = this;
    const { uuid } = this.stage;
    const battle = BattleModule.Ins.getBattleByUUID(uuid);
    const { openView, shell = BattleShellView } = BattleModule.Ins.getConfig(battle?.battleType ?? 0) ?? {};
    const isResult = name === RESULT && judged !== '';
    const isShell = battle !== undefined && !openView && name === shell.name && judged !== uuid;
    if (!isResult && !isShell) return;
    // It may only make room for a replay or for the next battle, which is told right after.
    TimeMgr.Ins.callFew(() => {
      if (isResult && this.judged === judged) this.endBattle(judged);
      if (isShell && this.stage.uuid === uuid && !UIMgr.Ins.isOpen(shell)) this.endBattle(uuid);
    });
  }
}

/** What it has brought is the player's once he sees it. */
function takeReward(battle: BattleVo): void {
  if (battle.isRewadHanled()) return;
  battle.markHandleRewarded();
  EntityDataParser.Ins.handleClientRewardAndCost(battle.clientReward, undefined, false);
}

const isAdventure = ({ battleType }: BattleVo) => battleType === BattleType.EBattleTypeHangUpSystem;

/** A fault in a mode must not keep the player in its battle. */
function attempt(hook: () => unknown): unknown {
  try {
    return hook();
  } catch (error) {
    LogMgr.logError('The mode of a battle failed', error);
    return undefined;
  }
}

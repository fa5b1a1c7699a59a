import { Node } from '#engine/scene/Node';
import { type EventHandler, Listener } from '#framework/runtime/Listener';
import { LogMgr } from '#framework/runtime/LogMgr';
import { single } from '#framework/runtime/single';
import { TimeMgr } from '#framework/runtime/TimeMgr';
import { UIEventType, UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { findViewRef } from '#framework/view/viewRef';
import { EBattleType_Battle_Enum as BattleType } from '#proxy/proto/BattleProto';
import { BattleModule, BattleModuleEventType } from '../BattleModule';
import { BattleShellView } from '../views';
import type { BattleVo } from '../vos/BattleVo';
import { BattleRuntime } from './BattleRuntime';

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
  /** Whose result is to be seen. */
  private judged = '';
  /** Which battle is just being left: closing its screen may ask for that once more. */
  private ending = '';

  constructor() {
    const { ReceiveNewBattle } = BattleModuleEventType;
    BattleModule.Ins.addListener(ReceiveNewBattle, (_, values) => this.announce(String(values[0])), this);
    UIMgr.Ins.addListener(UIEventType.Close, (_, [name]) => this.onViewClosed(name), this);
  }

  /** Takes the node below which battles live that nobody shows. */
  init(node: Node): void {
    this.rest?.destroy();
    this.rest = new Node('Battles');
    this.rest.drawn = false;
    node.addChild(this.rest);
    this.shownModes.clear();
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

  /** A battle has been played, or skipped. */
  showBattleResulet(uuid: string): void {
    const battle = BattleModule.Ins.getBattleByUUID(uuid);
    if (!battle) {
      this.endBattle(uuid);
      return;
    }
    const { battleType } = battle;
    const { openResultView } = BattleModule.Ins.getConfig(battleType) ?? {};
    BattleModule.Ins.dispatchEvent(BattleModuleEventType.OneBattleOver, uuid);
    if (BattleModule.Ins.checkIsUseCustomResultViewByBattleType(battleType)) {
      BattleModule.Ins.dispatchEvent(BattleModuleEventType.CustomResultView, uuid);
    } else if (openResultView) {
      // True: it plays the battle once more.
      if (attempt(() => openResultView(uuid)) !== true) this.endBattle(uuid);
    } else if (findViewRef(RESULT)) {
      this.judged = uuid;
      UIMgr.Ins.open(RESULT, UILayerType.View, { uuid });
    } else this.endBattle(uuid);
  }

  /** The player leaves a battle, whether it has been played or not. Once for each. */
  endBattle(uuid: string): void {
    const battle = BattleModule.Ins.getBattleByUUID(uuid);
    const runtime = BattleModule.Ins.runtimes.find((other) => other.uuid === uuid);
    const battleType = battle?.battleType ?? runtime?.battleType;
    if (battleType === undefined || this.ending === uuid) return;
    this.ending = uuid;
    if (this.judged === uuid) this.judged = '';
    runtime?.leave(uuid);
    const { closeView, jumpFun, isModal } = BattleModule.Ins.getConfig(battleType) ?? {};
    if (closeView) attempt(closeView);
    else if (runtime) UIMgr.Ins.close(BattleShellView);
    if (jumpFun && !isModal && !this.shownModes.has(battleType)) attempt(jumpFun);
    if (battle) this.remove(battle);
    this.ending = '';
  }

  /** Writes the battle's report to the log. */
  debugPrint(uuid: string): void {
    const battle = BattleModule.Ins.getBattleByUUID(uuid);
    BattleModule.Ins.log('战报', battle && JSON.stringify(battle));
  }

  private announce(uuid: string): void {
    const battle = BattleModule.Ins.getBattleByUUID(uuid);
    if (!battle) return;
    const runtime = BattleModule.Ins.getRuntime(battle.battleType);
    if (runtime?.isInBattle) {
      runtime._view?.battle_main.loadAhead(battle.teams.flatMap(({ entities }) => [...entities]));
    }
    this.arrivals.dispatchEvent(battle.battleType, uuid);
  }

  private show(battle: BattleVo): void {
    const { battleType, uuid } = battle;
    const isAdventure = battleType === BattleType.EBattleTypeHangUpSystem;
    // The result of another battle would lie over this one.
    if (!isAdventure && this.judged && this.judged !== uuid) {
      BattleModule.Ins.dispatchEvent(BattleModuleEventType.ForceCloseBattleResultView);
    }
    battle.isStarted = true;
    if (this.judged === uuid) this.judged = '';
    this.getRuntime(battleType).prepare(uuid);
    const { openView } = BattleModule.Ins.getConfig(battleType) ?? {};
    if (openView) openView();
    else UIMgr.Ins.open(BattleShellView, UILayerType.View, { battleType });
  }

  /** Older ones of its type that were never played go along. */
  private remove(battle: BattleVo): void {
    const { battles } = BattleModule.Ins;
    for (const older of battles.slice(0, battles.indexOf(battle))) {
      if (older.battleType === battle.battleType && !older.isStarted)
        BattleModule.Ins.removeBattle(older.uuid);
    }
    BattleModule.Ins.removeBattle(battle.uuid);
  }

  /** A result that goes without a word, as when it couldn't be loaded, must not leave the player in the battle. */
  private onViewClosed(name: unknown): void {
    const uuid = this.judged;
    if (name !== RESULT || !uuid) return;
    // It may only make room for a replay, which is told right after.
    TimeMgr.Ins.callFew(() => {
      if (this.judged === uuid) this.endBattle(uuid);
    });
  }
}

/** A fault in a mode must not keep the player in its battle. */
function attempt(hook: () => unknown): unknown {
  try {
    return hook();
  } catch (error) {
    LogMgr.logError('The mode of a battle failed', error);
    return undefined;
  }
}

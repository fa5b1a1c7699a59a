import { HangUpTurretLO } from '#config/table/hangUp';
import { BaseComponent } from '#extension/components/BaseComponent';
import {
  AI_TORCH_ENTITY_ID,
  BATTLE_DEFAULT_TIME_SCALE,
  BattleAIMode,
  BattleEnterSceneType,
  BattleUserCmdType,
} from '#framework/battle/data/BattleClientDef';
import {
  BattleData,
  type BattleEntityData,
  type BattleTeamData,
} from '#framework/battle/data/BattleDataDefine';
import type { BattleResVo } from '#framework/battle/data/BattleResVo';
import { BattleUserCmdMgr } from '#framework/battle/effect/BattleUserCmdMgr';
import type { BaseNode } from '#framework/battle/tree/BaseNode';
import type { BehaviorTree } from '#framework/battle/tree/BehaviorTree';
import { BattleStateEvents } from '#framework/battle/tree/Blackboard';
import { Wait } from '#framework/battle/tree/groups';
import { Attr, BattleOutcome, BattleType } from '#proxy/proto/BattleProto';
import type { IBattleAgency, MulDamageInfo } from './ai/agency';
import type { BattleAI } from './ai/BattleAI';
import type { BattleBlackboard } from './BattleBlackboard';
import { BattleModule } from './BattleModule';
import { BattleMgr } from './driver/BattleMgr';
import { Opening } from './Opening';
import { RoundFeed } from './RoundFeed';
import { BattleBuilderContext } from './tree/BattleBuilderContext';
import { BattleBuilderMgr } from './tree/BattleBuilderMgr';
import { BattleUtils } from './utils/BattleUtils';
import { displayOf } from './utils/displayOf';
import type { BattleArgs } from './vos/BattleCustomParamsVo';

/** Seconds before the first round, and before each later one. */
const FIRST_ROUND_DELAY = 0.5;
const ROUND_DELAY = 1;
/** Seconds from the last hit to the battle's end. */
const END_DELAY = 0.5;
/** Maximum shots per second by tapping, while no torch burns. */
const TAP_FREQUENCY = 10;

interface TorchChange {
  readonly entityID: number;
  readonly attack: number;
  readonly code: number;
}

/**
 * Plays one battle: fills the blackboard from its record, lets the entities enter, then either replays the record's
 * rounds or runs the simulation, and asks for the result at the end.
 */
export class BattleMain extends BaseComponent implements IBattleAgency {
  static settings: readonly string[] = ['behaviorTree', 'blackboard', 'battleAI'];

  behaviorTree!: BehaviorTree;
  blackboard!: BattleBlackboard;
  /** The simulation. Without it, battles can only be replayed. */
  battleAI: BattleAI | undefined;
  readonly battleStatus = new BattleData();
  teams: readonly BattleTeamData[] = [];
  entities: readonly BattleEntityData[] = [];
  private readonly _context = new BattleBuilderContext();
  private _battleUUID = '';
  private _isEnable = false;
  private _inBattle = false;
  private _speed = 1;
  private _loaclSpeedMul = 1;
  private _roundDelay = FIRST_ROUND_DELAY;
  private _checkValid = true;
  private _willEnd = false;
  private readonly opening = new Opening();
  private readonly feed = new RoundFeed();
  /** Results that the simulation has announced in this frame. */
  private announced: BattleResVo[] = [];

  get battleUUID(): string {
    return this._battleUUID;
  }

  override onEnable(): void {
    this.hear(this.node, BattleStateEvents.Ready, this.onReady);
    this.hear(this.node, BattleStateEvents.Start, this.onStart);
    this.hear(this.node, BattleStateEvents.End, this.onEnd);
    this.hear(this.node, BattleStateEvents.Called, this.letIn);
    this._isEnable = true;
    this.tryStart();
  }

  override onDisable(): void {
    this._isEnable = false;
  }

  override onDestroy(): void {
    this.feed.stop();
    this._battleUUID = '';
    this._isEnable = false;
  }

  override update(): void {
    this.takeCommands();
    const { behaviorTree, battleAI } = this;
    if (this._willEnd && behaviorTree.isDone && behaviorTree.isSyncDone) {
      this._willEnd = false;
      this.finish();
    }
    if (!this._inBattle || !battleAI || !this._checkValid || battleAI.battleValid) return;
    this.logWarning('战斗失效', this._battleUUID);
    this._checkValid = false;
    this.keepOutcome(BattleOutcome.EBattleResultLose);
    this.behaviorTree.reset();
    this.finish();
  }

  override lateUpdate(): void {
    if (!this.announced.length) return;
    const node = BattleBuilderMgr.getInstance().buildWithResults(this.announced);
    this.announced = [];
    if (node) this.behaviorTree.addSyncRun(node);
  }

  // --- called by the frame ---

  setBattleUUID(uuid: string): void {
    this._battleUUID = uuid;
    this.tryStart();
  }

  focusUpdate(flag: boolean): void {
    if (!this._isEnable) return;
    if (flag) this.blackboard.outBackground();
    else this.blackboard.inBackground();
  }

  setTimeScale(speed: number): void {
    this._speed = speed;
    if (!this._isEnable || !this._battleUUID) return;
    const scale = speed * BATTLE_DEFAULT_TIME_SCALE * this._loaclSpeedMul;
    this.blackboard.setTimeScale(scale);
    this.battleAI?.setTimeScale(scale);
  }

  setLocalSpeedMul(factor: number): void {
    this._loaclSpeedMul = factor;
    this.setTimeScale(this._speed);
  }

  /** Stops the battle's clock, or lets it go on. */
  hold(flag: boolean): void {
    if (flag) this.blackboard.pause();
    else this.blackboard.play();
    if (this.battleAI) this.battleAI.enabled = !flag;
  }

  /** Preloads the figures of the next battle while this one goes on. */
  loadAhead(heroes: Iterable<{ readonly code: number; readonly dermaCode?: number }>): void {
    const looks = Array.from(heroes, ({ code, dermaCode }) => BattleUtils.getAvatarCfg(code, 0, dermaCode));
    this.blackboard.hud?.loadAhead(
      looks.flatMap((row) => (row ? { model: row.model, isModelMulTex: row.isMulTex === 1 } : [])),
    );
  }

  /** Ends the battle at once. A battle that the client simulates is calculated to its end first. */
  skip(): void {
    if (!this._battleUUID || !this._inBattle) return;
    const battle = BattleModule.Ins.getBattleByUUID(this._battleUUID);
    if (battle && this.isFoughtHere(battle.aiMode)) {
      const result = this.battleAI?.fightOut();
      // A battle that only the player's taps can win can't be skipped.
      if (!result) return;
      this.keepOutcome(result);
    }
    this.behaviorTree.reset();
    this.blackboard.skip();
    this.finish();
  }

  pause(): void {
    this.log('点击暂停按钮');
  }

  onExit(): void {
    // The screen may have opened before its battle arrived.
    if (this._battleUUID) BattleMgr.Ins.endBattle(this._battleUUID);
  }

  /** True while a battle runs. */
  isBattleEnd(): boolean {
    return this._inBattle;
  }

  reset(): void {
    this.behaviorTree.reset();
    this.blackboard.reset();
    this.battleAI?.reset();
    this.forget();
  }

  clear(): void {
    this.behaviorTree.clear();
    this.blackboard.clear();
    this.battleAI?.clear();
    this.forget();
  }

  // --- called by the simulation ---

  startOneRound(round: number): void {
    this.blackboard.setBattleRound(round);
    this.behaviorTree.add(BattleBuilderMgr.getInstance().buildStartParser(round, this._roundDelay));
  }

  endEndRound(round: number): void {
    this.blackboard.setBattleRound(round);
  }

  battleEnd(result: number): void {
    this.keepOutcome(result);
    const { delayEnd = 0, ext } = this.args;
    this.behaviorTree.add(new Wait(END_DELAY + delayEnd));
    this.behaviorTree.add(BattleBuilderMgr.getInstance().buildEndParser(0, ext));
  }

  /** Collects the results of one step: they belong to one actor and are shown together. */
  pushBattleRes(result: BattleResVo): void {
    this.announced.push(result);
  }

  pushBattleCmdRes(result: BattleResVo): void {
    // Further shots, by taps or by the torch, would delay the battle's end.
    if (this._willEnd) return;
    const round = this.blackboard.getBattleRound();
    const node = BattleBuilderMgr.getInstance().buildWithSingleCommand(result, round, this._context);
    if (node) this.behaviorTree.addCmdRun(node);
  }

  pushSyncParser(node: BaseNode): void {
    this.behaviorTree.addSyncRun(node);
  }

  executeRes(result: BattleResVo, info?: MulDamageInfo): void {
    if (!info) this.blackboard.executeRes(result);
    else {
      const { TiggerTimes, TriggerInterval } = info;
      const hits = BattleBuilderMgr.getInstance().buildMulBullet(result, TiggerTimes, TriggerInterval);
      this.behaviorTree.addSyncRun(hits);
    }
  }

  updateTorchInfo(code: number, entityId: number): void {
    const turret = code > 0 ? HangUpTurretLO.get(code) : undefined;
    this.blackboard.setEntityEnable(entityId, turret !== undefined);
    this.setTimeScale(turret ? turret.speed / 100 : 1);
    this.battleAI?.autoAttack(turret !== undefined);
    this.battleAI?.setTorchInterval(BATTLE_DEFAULT_TIME_SCALE / (turret?.frequence || TAP_FREQUENCY));
  }

  // --- the course of a battle ---

  private tryStart(): void {
    if (!this._isEnable || !this._battleUUID || this._inBattle) return;
    this.feed.stop();
    const battle = BattleModule.Ins.getBattleByUUID(this._battleUUID);
    if (!battle) return;
    this._context.reset();
    this.behaviorTree.reset();
    this.blackboard.reset();
    this.battleAI?.reset();
    this.announced = [];
    this._roundDelay = FIRST_ROUND_DELAY;
    this.log('设置战斗', battle.uuid);
    const params = BattleModule.Ins.getCustomParamsByBattleUUID(battle.uuid);
    const { teams, entities } = displayOf(
      battle,
      BattleModule.Ins.getConfig(battle.battleType),
      this._context,
    );
    this.teams = teams;
    this.entities = entities;
    const { battleStatus } = this;
    battleStatus.reset();
    // Shown until the first round begins. A newcomer's first fight has no rounds at all.
    battleStatus.round = 1;
    battleStatus.battleType = battle.battleType;
    battleStatus.maxRound = battle.maxRound;
    battleStatus.uuid = battle.uuid;
    if (params?.bossHpInfo) {
      const isAdventure = params.battleType === BattleType.EBattleTypeHangUpSystem;
      battleStatus.boosName = params.bossHpInfo.name;
      battleStatus.bossIcon = isAdventure ? params.bossHpInfo.icon : '';
    }
    this._inBattle = true;
    this.blackboard.setData(battleStatus, teams, entities);
    this.setTimeScale(this._speed);
  }

  private onReady(): void {
    this._willEnd = false;
    const params = BattleModule.Ins.getCustomParamsByBattleUUID(this._battleUUID);
    for (const node of this.opening.nodes(this.entities, params)) this.behaviorTree.add(node);
  }

  private onStart(): void {
    const battle = BattleModule.Ins.getBattleByUUID(this._battleUUID);
    if (!battle) {
      this.breakOff();
      return;
    }
    const { aiMode, uuid, maxRound, battleType } = battle;
    this._roundDelay = ROUND_DELAY;
    if (!this.isFoughtHere(aiMode)) this.replay();
    if (aiMode === BattleAIMode.NONE || !this.battleAI) return;
    for (const entity of this.entities) {
      this.battleAI.addEntity(entity);
      if (entity.entityId === AI_TORCH_ENTITY_ID) this.updateTorchInfo(entity.code, entity.entityId);
    }
    this._checkValid = true;
    this.battleAI.init(this, aiMode, uuid, maxRound, battleType);
    this.blackboard.aiListener = this.battleAI;
    this.battleAI.play();
  }

  /** Lets an entity that was summoned during the battle enter like those at its beginning. */
  private letIn(id: number): void {
    const enterType = BattleEnterSceneType.LeftMove_RightDown;
    const way = BattleBuilderMgr.getInstance().buildEnterAction({ allEntity: [id], enterType });
    this.behaviorTree.addSyncRun(way);
  }

  private onEnd(): void {
    this._willEnd = true;
  }

  private replay(): void {
    const builder = BattleBuilderMgr.getInstance();
    const tree = this.behaviorTree;
    const hasRounds = BattleModule.Ins.getBattleByUUID(this._battleUUID)?.totalRound;
    this.feed.start({
      uuid: this._battleUUID,
      onRound: (round) => {
        tree.add(builder.buildStartParser(round.roundNum, this._roundDelay));
        tree.add(builder.buildWithCommand(round, this._context));
      },
      onEnd: () => tree.add(builder.buildEndParser(hasRounds ? 0 : 1, this.args.ext)),
      onBreak: () => this.breakOff(),
    });
  }

  /** Ends a replay whose rounds are missing: skips to the recorded end, or closes the battle if the record is gone. */
  private breakOff(): void {
    const uuid = this._battleUUID;
    if (BattleModule.Ins.getBattleByUUID(uuid)) this.skip();
    else {
      this.reset();
      BattleMgr.Ins.endBattle(uuid);
    }
  }

  private finish(): void {
    this.feed.stop();
    this.battleAI?.stop();
    this._willEnd = false;
    this._inBattle = false;
    BattleMgr.Ins.showBattleResulet(this._battleUUID);
  }

  private keepOutcome(result: number): void {
    const battle = BattleModule.Ins.getBattleByUUID(this._battleUUID);
    if (battle) {
      battle.result = result;
      // The simulation's lives: the last hits may not have been shown yet.
      for (const { entityId, life } of this.entities) {
        battle.entityLifeResult.add(entityId, this.battleAI?.lifeOf(entityId) ?? life);
      }
    }
    this.battleAI?.stop();
  }

  private forget(): void {
    this.feed.stop();
    this.announced = [];
    this._inBattle = false;
    this._willEnd = false;
    this.opening.forget();
  }

  private isFoughtHere(mode: BattleAIMode): boolean {
    return this.battleAI !== undefined && (mode === BattleAIMode.NORMAL || mode === BattleAIMode.GUIDE);
  }

  private get args(): BattleArgs {
    return BattleModule.Ins.getCustomParamsByBattleUUID(this._battleUUID)?.args ?? {};
  }

  private takeCommands(): void {
    const { battleAI } = this;
    const commands = BattleUserCmdMgr.Ins.getCmdList();
    if (!battleAI || !commands.length) return;
    for (const { type, args } of [...commands]) {
      if (type === BattleUserCmdType.TORCH_ATTACK_CHANGED) {
        const { entityID, attack, code } = args as TorchChange;
        battleAI.resetEntityInitAttr(entityID, Attr.Atk, attack);
        this.updateTorchInfo(code, entityID);
      } else if (type === BattleUserCmdType.TORCH_ATTACK) {
        battleAI.attack((args as { pos: { x: number; y: number; z: number } }).pos);
      }
    }
    BattleUserCmdMgr.Ins.clear();
  }
}

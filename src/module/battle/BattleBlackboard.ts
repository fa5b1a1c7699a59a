import type { BubblingEvent } from '#engine/scene/NodeEvents';
import {
  BATTLE_ENTITY_EVENT,
  BattleEntityType,
  BattleUpdateFlowFlag,
} from '#framework/battle/data/BattleClientDef';
import type { BattleData, BattleEntityData, BattleTeamData } from '#framework/battle/data/BattleDataDefine';
import type { BattleResVo } from '#framework/battle/data/BattleResVo';
import { OFF_FIELD, placeTagOf } from '#framework/battle/data/places';
import type { CameraController } from '#framework/battle/effect/CameraController';
import { BattlePace } from '#framework/battle/model/BattlePace';
import { BattleStateEvents } from '#framework/battle/tree/Blackboard';
import { type Position, PosUtils } from '#runtime/PosUtils';
import { tryReadJson } from '#runtime/tryReadJson';
import type { IBattleAIListener, MulDamageInfo } from './ai/agency';
import { BattleModule } from './BattleModule';
import { FieldBoard } from './FieldBoard';
import { landRes, landShamRes } from './landRes';

const { POSITION, UI_INFO, VISIBLE } = BattleUpdateFlowFlag;
/** Rounds until it is the same artifact's turn again. */
const ARTIFACT_TURNS = 4;

/** State of the battle on the screen. Every change that the player sees goes through this class. */
export class BattleBlackboard extends FieldBoard {
  static settings: readonly string[] = ['hudNode', 'camera'];

  camera: CameraController | undefined;
  readonly pace = new BattlePace();
  private isUnseen = false;
  private _AIListener: IBattleAIListener | undefined;

  override onEnable(): void {
    this.node.on(BATTLE_ENTITY_EVENT, this.onEntityEvent, this);
  }

  override onDisable(): void {
    this.node.off(BATTLE_ENTITY_EVENT, this.onEntityEvent, this);
  }

  // --- start and end of a battle ---

  setData(status: BattleData, teams: readonly BattleTeamData[], entities: readonly BattleEntityData[]): void {
    this.battleData.set(status);
    this.teamDatas = [...teams];
    this.entityDatas.clear();
    for (const entity of entities) {
      this.entityDatas.add(entity.entityId, entity);
      // Figures that stay from the last battle don't enter again: heroes take their places, others stay where they are.
      const place = this.hud?.placeSince(entity);
      const isHero = entity.entityType === BattleEntityType.HERO;
      if (place) Object.assign(entity.pos, isHero ? entity.initPos : place);
    }
    this.clearStringData();
    this.setScenePos({ x: 0, y: 0, z: 0 });
    this.updateBattleInfo();
    this.updateTeamsHpInfo();
    this.updateEntities();
    this.node.emit(BattleStateEvents.Ready);
  }

  /** Prepares for the next battle. Figures that are alive stay. */
  reset(): void {
    this.hud?.reset();
    this.effectMgr?.reset();
    this.aiListener = undefined;
    this.motions.clear();
  }

  clear(): void {
    this.hud?.clear();
    this.teamDatas = [];
    this.entityDatas.clear();
    this.effectMgr?.clear();
    this.clearStringData();
    this.aiListener = undefined;
    this.motions.clear();
  }

  /** The simulation that runs during the battle; undefined for plain replays. */
  set aiListener(listener: IBattleAIListener | undefined) {
    this._AIListener = listener;
  }

  get battleUUID(): string {
    return this.battleData.uuid;
  }

  playBattleStart(): void {
    this.node.emit(BattleStateEvents.Start);
  }

  playBattleEnd(): void {
    this.hud?.hangupEntity();
    this.hud?.sendBattleEnd();
    this.node.emit(BattleStateEvents.End);
  }

  /** Tells the simulation that a skill has been shown, so that the next entity may act. */
  skillPlayDone(sourceId: number, skillId: number): void {
    this._AIListener?.onSkillPlayDone(sourceId, skillId);
  }

  /** Shows lives and places as they are at the end of the record. */
  skip(): void {
    const record = BattleModule.Ins.getBattleByUUID(this.battleUUID);
    if (!record) return;
    const lives = new Map([...record.entityResults].map(({ entityId, life }) => [entityId, life]));
    for (const [id, entity] of this.entityDatas) {
      if (!record.isReplayed) break;
      entity.life = lives.get(id) ?? 0;
      entity.visible = entity.life > 0;
      entity.updateFlag |= UI_INFO | POSITION | VISIBLE;
      // Some battles keep the player's own figure off the field.
      const isAway = entity.entityType === BattleEntityType.SUMMONER && entity.pos.x <= OFF_FIELD;
      if (!isAway) PosUtils.implXYZ(entity.initPos.x, entity.initPos.y, 0, entity.pos);
      this.hud?.updateEntity(entity);
    }
    this.updateTeamsHpInfo();
    this.effectMgr?.reset();
    this.motions.clear();
  }

  // --- status ---

  setBattleRound(round: number): void {
    this.battleData.round = round;
    this.updateBattleInfo();
    const turn = ((round - 1) % ARTIFACT_TURNS) + 1;
    for (const [id, { entityType }] of this.entityDatas) {
      if (entityType === BattleEntityType.MAGICAL) this.setEntityEnable(id, placeTagOf(id) === turn);
    }
  }

  getBattleRound(): number {
    return this.battleData.round;
  }

  updateBattleInfo(): void {
    this.hud?.updateData(this.battleData);
  }

  updateTeamsHpInfo(): void {
    const entities = this.entityDatas.getValues();
    for (const team of this.teamDatas) team.sumUp(entities);
    this.hud?.updateTeam(this.teamDatas);
  }

  // --- results ---

  executeRes(result: BattleResVo): void {
    if (!result.land() || (result.battleUUID !== this.battleUUID && !result.isSham)) return;
    const listener = this._AIListener;
    if (listener && result.isEventRes) {
      const info = tryReadJson<MulDamageInfo>(this.readStringData(String(result.effectId)));
      if (info) listener.onSetMulDamageInfo(result.effectId, info);
      listener.onExecuteRes(result);
      return;
    }
    listener?.onExecuteResFor2(result);
    if (result.isSham) this.executeShamRes(result);
    else landRes(this, result);
  }

  executeShamRes(result: BattleResVo): void {
    landShamRes(this, result);
  }

  // --- presentation ---

  override playAction(id: number, name: string, speed = 1, loop = false, arg?: unknown): void {
    this.hud?.playAction(id, name, speed, loop, arg);
  }

  playHit(id: number): void {
    this.hud?.playHit(id, 'hit', 1, true, 0);
  }

  override playDying(entity: BattleEntityData): void {
    this.hud?.playDying(entity, this.effectMgr);
  }

  yellSkill(_id: number, _skill: number): void {
    this.hud?.yellSkill();
  }

  playSound(name: string): void {
    this.hud?.playSound(name);
  }

  startRecordHit(entityId: number, skillId: number): void {
    this.hud?.startRecordHit(entityId, skillId);
  }

  finishRecordHit(): void {
    this.hud?.finishRecordHit();
  }

  onEnitityBeiginAction(_id: number): void {
    this.hud?.onEnitityBeiginAction();
  }

  onEnitityEndAction(): void {
    this.hud?.onEnitityEndAction();
  }

  shakeCamera(duration: number, range: number, count: number, decay: number): void {
    if (!this.isUnseen) this.camera?.shakeCamera(duration, range, count, decay);
  }

  getSceneBgPos(): Position | undefined {
    return this.hud?.getSceneBgPos();
  }

  setScenePos(position: Readonly<Position>): void {
    this.hud?.setScenePos(position);
  }

  // --- time ---

  setTimeScale(scale: number): void {
    this.pace.speed = scale;
    this.hud?.setTimeScale(scale);
    this.effectMgr?.setTimeScale(scale);
  }

  /** The chosen speed, also while the battle is paused. */
  getTimeScale(): number {
    return this.pace.speed;
  }

  play(): void {
    this.pace.isPaused = false;
    this.hud?.play();
    this.effectMgr?.play();
    this.camera?.setCameraEnable(true);
  }

  pause(): void {
    this.pace.isPaused = true;
    this.hud?.pause();
    this.effectMgr?.pause();
  }

  /** True while no screen shows the battle: it goes on without being drawn. */
  get isBackground(): boolean {
    return this.isUnseen;
  }

  inBackground(): void {
    this.setBackground(true);
  }

  outBackground(): void {
    this.setBackground(false);
  }

  private setBackground(flag: boolean): void {
    this.isUnseen = flag;
    if (this.effectMgr) this.effectMgr.isBackground = flag;
    if (this.hud) this.hud.isBackground = flag;
  }

  /** Keeps the entities' events inside the battle's nodes. */
  private onEntityEvent(event: BubblingEvent): void {
    event.stopPropagation();
  }
}

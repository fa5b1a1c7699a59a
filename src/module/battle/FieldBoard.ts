import type { Node } from '#engine/scene/Node';
import { BattleCampPosType, BattleUpdateFlowFlag } from '#framework/battle/data/BattleClientDef';
import {
  BattleData,
  type BattleEntityData,
  type BattleTeamData,
} from '#framework/battle/data/BattleDataDefine';
import { OFF_FIELD, placeOf } from '#framework/battle/data/places';
import type { DirectionType } from '#framework/battle/effect/DirectionType';
import { EffectManager } from '#framework/battle/effect/EffectManager';
import type { BaseNode } from '#framework/battle/tree/BaseNode';
import { BattleStateEvents, Blackboard } from '#framework/battle/tree/Blackboard';
import { Dictionary } from '#runtime/Dictionary';
import { type Position, PosUtils } from '#runtime/PosUtils';
import type { BattleHUD } from './show/BattleHUD';

const { POSITION, UI_INFO, VISIBLE, ALL } = BattleUpdateFlowFlag;
/** Slower entities are shown standing. */
const MIN_RUN_SPEED = 0.00001;

/** The entities on the field and their places. Each change is drawn at once. */
export abstract class FieldBoard extends Blackboard {
  /** Carries the HUD and the effect manager. */
  hudNode!: Node;
  hud: BattleHUD | undefined;
  effectMgr: EffectManager | undefined;
  readonly battleData = new BattleData();
  /** Two teams may belong to one player, and two may share a side. */
  teamDatas: readonly BattleTeamData[] = [];
  readonly entityDatas = new Dictionary<number, BattleEntityData>();
  protected readonly motions = new Map<number, BaseNode>();

  override onLoad(): void {
    this.hud = this.hudNode?.getComponent<BattleHUD>('BattleHUD');
    this.effectMgr ??= this.hudNode?.getComponent(EffectManager);
  }

  abstract playAction(id: number, name: string, speed?: number, loop?: boolean, arg?: unknown): void;
  abstract playDying(entity: BattleEntityData): void;

  updateEntities(): void {
    this.hud?.updateEntities(this.entityDatas.getValues());
  }

  // --- reading an entity ---

  getEntityData(id: number): BattleEntityData | undefined {
    return this.entityDatas.get(id);
  }

  getEnitiyScale(id: number): number {
    return this.getEntityData(id)?.scale ?? 0.5;
  }

  getEntitySkinType(id: number): number {
    return this.getEntityData(id)?.skinType ?? 0;
  }

  /** Writes the position into `out`, or returns a pooled copy. */
  getEntityPos(id: number, out?: Position): Position {
    return this.copyPlace(id, this.getEntityData(id)?.pos, out);
  }

  getEntityInitPos(id: number, out?: Position): Position {
    return this.copyPlace(id, this.getEntityData(id)?.initPos, out);
  }

  getEntityLife(id: number): number {
    return this.getEntityData(id)?.life ?? 0;
  }

  getEntityCampPosType(id: number): BattleCampPosType {
    return this.getEntityData(id)?.campPosType ?? BattleCampPosType.None;
  }

  getCampPosType(camp: number): BattleCampPosType {
    return this.teamDatas.find((team) => team.camp === camp)?.posType ?? BattleCampPosType.None;
  }

  // --- changing an entity ---

  setEntityPos(id: number, pos: Readonly<Position> | undefined): void {
    if (!pos) return;
    this.change(id, POSITION, (entity) => PosUtils.implXYZ(pos.x, pos.y, pos.z, entity.pos));
  }

  setEntityDirection(id: number, direction: DirectionType): void {
    this.change(id, POSITION, (entity) => {
      entity.direction = direction;
    });
  }

  setEntityEnable(id: number, flag: boolean): void {
    this.change(id, VISIBLE, (entity) => {
      entity.enable = flag;
    });
  }

  setEntityVisible(id: number, flag: boolean): void {
    this.change(id, VISIBLE, (entity) => {
      entity.visible = flag;
    });
  }

  setEntityOpatity(id: number, opacity: number): void {
    const entity = this.getEntityData(id);
    if (entity) this.hud?.updateEntityOpacity(entity, opacity);
  }

  setEntityMoveSpeed(id: number, speed: number): void {
    if (this.getEntityData(id))
      this.playAction(id, Math.abs(speed) < MIN_RUN_SPEED ? 'idle' : 'run', 1, true);
  }

  updateEntityLife(id: number, life: number): void {
    const entity = this.getEntityData(id);
    if (!entity || entity.life === life) return;
    const hasDied = life <= 0 && !entity.isDead;
    entity.life = life;
    entity.isDead = life <= 0;
    this.change(id, UI_INFO);
    if (hasDied) this.playDying(entity);
  }

  updateEntityAnger(id: number, anger: number): void {
    const entity = this.getEntityData(id);
    if (!entity || entity.anger === anger) return;
    entity.anger = anger;
    this.change(id, UI_INFO);
  }

  callEntity(id: number): void {
    const entity = this.getEntityData(id);
    if (!entity || entity.active) return;
    entity.active = true;
    // Stays outside the screen until the entrance begins.
    PosUtils.implXYZ(OFF_FIELD, OFF_FIELD, 0, entity.pos);
    this.hud?.admit(entity);
    this.node.emit(BattleStateEvents.Called, id);
  }

  /** Brings a dead entity back to life. */
  resetEntity(id: number): void {
    const entity = this.getEntityData(id);
    if (!entity) return;
    Object.assign(entity, { active: true, visible: true, enable: true, isDead: false });
    Object.assign(entity, { life: 0, anger: 0, shield: 0, buffs: [], updateFlag: ALL });
    this.hud?.resetEntity(entity);
  }

  /** Applies `write`, sets the update flag and redraws the entity. */
  change(id: number, flag: BattleUpdateFlowFlag, write?: (entity: BattleEntityData) => void): void {
    const entity = this.getEntityData(id);
    if (!entity) return;
    write?.(entity);
    entity.updateFlag |= flag;
    this.hud?.updateEntity(entity);
  }

  /** Registers an entity's motion and ends its previous one. */
  takeMotion(id: number, motion: BaseNode): void {
    const older = this.motions.get(id);
    this.motions.set(id, motion);
    older?.drop();
  }

  endMotion(id: number, motion: BaseNode): void {
    if (this.motions.get(id) === motion) this.motions.delete(id);
  }

  isMoving(id: number): boolean {
    return this.motions.has(id);
  }

  private copyPlace(id: number, place: Position | undefined, out?: Position): Position {
    if (!place) return placeOf(id, this.battleData.battleType, BattleCampPosType.None, out);
    return PosUtils.implXYZ(place.x, place.y, place.z, out);
  }
}

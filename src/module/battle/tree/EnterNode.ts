import { FightSound } from '#extension/audio/AudioConfig';
import {
  BattleEnterSceneType,
  BattleEntityType,
  BattleCampPosType as Side,
} from '#framework/battle/data/BattleClientDef';
import type { BattleEntityData } from '#framework/battle/data/BattleDataDefine';
import { OFF_FIELD } from '#framework/battle/data/places';
import { BattleExpressionDyingType } from '#framework/battle/effect/BattleExpressionDyingType';
import { GOES_ON } from '#framework/battle/tree/BaseNode';
import { EaseType } from '#runtime/EaseType';
import { EaseUtils } from '#runtime/EaseUtils';
import type { Position } from '#runtime/PosUtils';
import { directionOf } from '../utils/directionOf';
import { BattleNode } from './BattleNode';
import { MARCH_TIME, March } from './March';

enum Way {
  Stand,
  Run,
  Fall,
  /** Walks from one place on the field to another. */
  Walk,
}

interface Entering {
  readonly entity: BattleEntityData;
  readonly way: Way;
  /** Offset of the start from the entity's place. */
  readonly x: number;
  readonly y: number;
  /** Seconds until the entity starts. */
  begin: number;
  hasArrived: boolean;
}

const times = { [Way.Stand]: 0, [Way.Run]: 0.7, [Way.Fall]: 0.5, [Way.Walk]: 0.6 } as const;
const eases = {
  [Way.Stand]: EaseUtils.GetEaseFun(EaseType.Linear),
  [Way.Run]: EaseUtils.GetEaseFun(EaseType.OutQuad),
  [Way.Fall]: EaseUtils.GetEaseFun(EaseType.InQuad),
  [Way.Walk]: EaseUtils.GetEaseFun(EaseType.InOutSine),
} as const;
/** Seconds between the starts of two entities that enter in the same way. */
const START_INTERVAL = 0.08;
/** Distances from which entities run and fall. */
const RUN_DISTANCE = 520;
const FALL_HEIGHT = 760;
const LANDING_SHAKE = [0.3, 10, 3, 1.5] as const;
/** Entities nearer to their places than this count as standing there. */
const PLACE_TOLERANCE = 1;

const {
  Normal,
  LeftStand_RightMove,
  LeftStand_RightDown,
  LeftMove_RightDown,
  LeftMove_RightStand,
  LeftMove_RightMove,
} = BattleEnterSceneType;
/** How entities on the left and on the right enter. */
const ways: Readonly<Record<BattleEnterSceneType, readonly [left: Way, right: Way]>> = {
  [Normal]: [Way.Run, Way.Run],
  [LeftStand_RightMove]: [Way.Stand, Way.Run],
  [LeftMove_RightDown]: [Way.Run, Way.Fall],
  [LeftMove_RightStand]: [Way.Run, Way.Stand],
  [LeftMove_RightMove]: [Way.Run, Way.Run],
  [LeftStand_RightDown]: [Way.Stand, Way.Fall],
};
const { CrystalTower, Crystal } = BattleExpressionDyingType;

export interface EnterInfo {
  readonly allEntity: readonly number[];
  readonly enterType: BattleEnterSceneType;
  /** Lets only those enter who fall from above (`sky`), or only the others (`ground`). By default all enter. */
  readonly only?: 'ground' | 'sky';
}

/** Brings all entities to their places. A team that still stands there from the last battle marches on the spot. */
export class EnterNode extends BattleNode {
  private readonly entering: Entering[] = [];
  private march: March | undefined;
  private passed = 0;
  private hasLanded = false;
  private readonly at: Position = { x: 0, y: 0, z: 0 };

  constructor(private readonly info: EnterInfo) {
    super();
  }

  protected override onBegin(): void {
    const { blackboard, info } = this;
    const staying: number[] = [];
    for (const id of info.allEntity) {
      const entity = blackboard.getEntityData(id);
      if (!entity || entity.life <= 0) continue;
      const way = wayOf(entity, info.enterType);
      if (info.only && (info.only === 'sky') !== (way === Way.Fall)) continue;
      if (way === Way.Run && isAtHome(entity)) staying.push(id);
      else this.add(entity, this.joinsTeam(entity) ? Way.Run : way);
    }
    for (const helper of blackboard.entityDatas.getValues()) {
      const isHere = helper.entityType === BattleEntityType.SUMMONER && helper.pos.x > OFF_FIELD;
      if (isHere && !isAtHome(helper)) this.add(helper, Way.Walk);
    }
    if (staying.length) this.march = new March(blackboard, staying);
    this.planStarts();
  }

  protected override onAdvance(dt: number): number {
    const { march, entering } = this;
    this.passed += dt;
    march?.goTo(this.passed);
    let rest = march ? this.passed - MARCH_TIME : dt;
    for (const entry of entering) if (!entry.hasArrived) rest = Math.min(rest, this.move(entry));
    return rest < 0 ? GOES_ON : Math.min(rest, dt);
  }

  /** At the end the scene stands still, and entities that are still on their way are put in their places. */
  protected override onEnd(isFinished: boolean): void {
    this.march?.end();
    if (isFinished) for (const { entity, hasArrived } of this.entering) if (!hasArrived) this.land(entity);
  }

  private add(entity: BattleEntityData, way: Way): void {
    const { pos, initPos, campPosType } = entity;
    const [x, y] = {
      [Way.Stand]: [0, 0],
      [Way.Run]: [-directionOf(campPosType) * RUN_DISTANCE, 0],
      [Way.Fall]: [0, FALL_HEIGHT],
      [Way.Walk]: [pos.x - initPos.x, pos.y - initPos.y],
    }[way];
    this.entering.push({ entity, way, x, y, begin: 0, hasArrived: false });
  }

  /** Whether the entity joins a team that still stands there from the last battle. */
  private joinsTeam(entity: BattleEntityData): boolean {
    const { hud } = this.blackboard;
    return (
      entity.campPosType === Side.Left && hud?.hasPlayed === true && !isFixed(entity) && !isAtHome(entity)
    );
  }

  /** Starts the entities one after another, so that the last one doesn't arrive before the march ends. */
  private planStarts(): void {
    const { blackboard, march, entering } = this;
    const count = new Map<string, number>();
    for (const entry of entering) {
      const line = `${entry.entity.campPosType} ${entry.way}`;
      const place = count.get(line) ?? 0;
      count.set(line, place + 1);
      entry.begin = entry.way === Way.Stand ? 0 : START_INTERVAL * place;
      if (isOnFoot(entry)) blackboard.setEntityMoveSpeed(entry.entity.entityId, 1);
    }
    if (!march) return;
    const last = Math.max(0, ...entering.map(({ begin, way }) => begin + times[way]));
    for (const entry of entering) if (entry.way !== Way.Stand) entry.begin += Math.max(0, MARCH_TIME - last);
  }

  /** Moves an entity on. Returns the seconds since its arrival; below 0 while it is on its way. */
  private move(entry: Entering): number {
    const { march, passed, at } = this;
    const { entity, way, begin } = entry;
    // Crystals and other fixed entities on the right come nearer together with the scene.
    const isCarried = way === Way.Stand && march !== undefined && entity.campPosType === Side.Right;
    const end = isCarried ? MARCH_TIME : begin + times[way];
    entry.hasArrived = passed >= end;
    if (entry.hasArrived) {
      this.land(entity);
      if (isOnFoot(entry)) this.blackboard.setEntityMoveSpeed(entity.entityId, 0);
      if (way === Way.Fall) this.shake(entity);
    } else {
      const left = isCarried ? 0 : 1 - eases[way](Math.max(0, passed - begin) / times[way]);
      at.x = entity.initPos.x + entry.x * left + (isCarried ? march.ahead : 0);
      at.y = entity.initPos.y + entry.y * left;
      this.blackboard.setEntityPos(entity.entityId, at);
    }
    return passed - end;
  }

  private land({ entityId, initPos }: BattleEntityData): void {
    this.blackboard.setEntityPos(entityId, initPos);
  }

  /** Shows the dust of a landing. Only the first one shakes the camera. */
  private shake({ initPos: { x, y } }: BattleEntityData): void {
    const { blackboard } = this;
    blackboard.effectMgr?.playOnce('puff', x, y);
    if (this.hasLanded) return;
    this.hasLanded = true;
    blackboard.shakeCamera(...LANDING_SHAKE);
    blackboard.playSound(FightSound.Land);
  }
}

const isOnFoot = ({ way }: Entering) => way === Way.Run || way === Way.Walk;

/** Whether an entity can't move: crystals, and the torch, the tower and the player's own figure at places 97 to 99. */
const isFixed = ({ entityId, exitWay }: BattleEntityData) =>
  exitWay === CrystalTower || exitWay === Crystal || entityId % 100 >= 97;

function wayOf(entity: BattleEntityData, enterType: BattleEnterSceneType): Way {
  if (isFixed(entity)) return Way.Stand;
  const [left, right] = ways[enterType] ?? ways[Normal];
  return entity.campPosType === Side.Left ? left : right;
}

function isAtHome({ pos, initPos }: BattleEntityData): boolean {
  return Math.hypot(pos.x - initPos.x, pos.y - initPos.y) < PLACE_TOLERANCE;
}

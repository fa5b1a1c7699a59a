import { BattleEnterSceneType, BattleCampPosType as Side } from '#framework/battle/data/BattleClientDef';
import type { BattleEntityData } from '#framework/battle/data/BattleDataDefine';
import { BattleExpressionDyingType } from '#framework/battle/effect/BattleExpressionDyingType';
import { GOES_ON } from '#framework/battle/tree/BaseNode';
import { EaseType } from '#framework/runtime/EaseType';
import { EaseUtils } from '#framework/runtime/EaseUtils';
import type { Position } from '#framework/runtime/PosUtils';
import { sideSign } from '../utils/sideSign';
import { BattleNode } from './BattleNode';

enum Way {
  Stand,
  Run,
  Fall,
}

interface Coming {
  readonly entity: BattleEntityData;
  readonly way: Way;
  readonly delay: number;
  isThere: boolean;
}

const RUN_TIME = 0.7;
const FALL_TIME = 0.5;
/** Between two who run. */
const GAP = 0.08;
const OUTSIDE = 520;
const ABOVE = 760;
const LANDING_SHAKE = [0.3, 10, 3, 1.5] as const;

const { Normal, LeftStand_RightMove, LeftMove_RightDown, LeftMove_RightStand, LeftMove_RightMove } =
  BattleEnterSceneType;
/** How those on the left and those on the right come. */
const ways: Readonly<Record<BattleEnterSceneType, readonly [left: Way, right: Way]>> = {
  [Normal]: [Way.Run, Way.Run],
  [LeftStand_RightMove]: [Way.Stand, Way.Run],
  [LeftMove_RightDown]: [Way.Run, Way.Fall],
  [LeftMove_RightStand]: [Way.Run, Way.Stand],
  [LeftMove_RightMove]: [Way.Run, Way.Run],
};
const { CrystalTower, Crystal } = BattleExpressionDyingType;

export interface EnterInfo {
  readonly allEntity: readonly number[];
  readonly enterType: BattleEnterSceneType;
}

/** Brings everybody to his place. */
export class EnterNode extends BattleNode {
  private coming: Coming[] = [];
  private passed = 0;
  private readonly at: Position = { x: 0, y: 0, z: 0 };

  constructor(private readonly info: EnterInfo) {
    super();
  }

  protected override onBegin(): void {
    const { blackboard, info } = this;
    const [left, right] = ways[info.enterType] ?? ways[Normal];
    const runners = { [Side.Left]: 0, [Side.Right]: 0, [Side.None]: 0 };
    for (const id of info.allEntity) {
      const entity = blackboard.getEntityData(id);
      if (!entity || entity.life <= 0) continue;
      const isRooted = entity.exitWay === CrystalTower || entity.exitWay === Crystal || id % 100 >= 97;
      const way = isRooted ? Way.Stand : entity.campPosType === Side.Left ? left : right;
      const delay = way === Way.Run ? GAP * runners[entity.campPosType]++ : 0;
      this.coming.push({ entity, way, delay, isThere: false });
      if (way === Way.Run) blackboard.setEntityMoveSpeed(id, 1);
    }
  }

  protected override onAdvance(dt: number): number {
    this.passed += dt;
    let rest = dt;
    for (const one of this.coming) if (!one.isThere) rest = Math.min(rest, this.bring(one));
    return this.coming.every(({ isThere }) => isThere) ? Math.max(0, rest) : GOES_ON;
  }

  /** Whatever ends it, nobody is left outside. */
  protected override onEnd(isFinished: boolean): void {
    if (isFinished) for (const { entity, isThere } of this.coming) if (!isThere) this.land(entity);
  }

  /** Answers how many seconds ago he has arrived. */
  private bring(one: Coming): number {
    const { entity, way, delay } = one;
    const time = { [Way.Stand]: 0, [Way.Run]: RUN_TIME, [Way.Fall]: FALL_TIME }[way];
    const part = time ? Math.min(1, Math.max(0, this.passed - delay) / time) : 1;
    one.isThere = part === 1;
    if (one.isThere) {
      this.land(entity);
      if (way === Way.Run) this.blackboard.setEntityMoveSpeed(entity.entityId, 0);
      if (way === Way.Fall) this.blackboard.shakeCamera(...LANDING_SHAKE);
    } else {
      const { at } = this;
      const { x, y } = entity.initPos;
      const left = 1 - EaseUtils.GetEaseFun(way === Way.Run ? EaseType.OutQuad : EaseType.InQuad)(part);
      at.x = way === Way.Run ? x - sideSign(entity.campPosType) * OUTSIDE * left : x;
      at.y = way === Way.Fall ? y + ABOVE * left : y;
      this.blackboard.setEntityPos(entity.entityId, at);
    }
    return this.passed - delay - time;
  }

  private land({ entityId, initPos }: BattleEntityData): void {
    this.blackboard.setEntityPos(entityId, initPos);
  }
}

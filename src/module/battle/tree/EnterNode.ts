import { FightSound } from '#extension/audio/AudioConfig';
import { BattleEnterSceneType, BattleCampPosType as Side } from '#framework/battle/data/BattleClientDef';
import type { BattleEntityData } from '#framework/battle/data/BattleDataDefine';
import { BattlePathUtils } from '#framework/battle/data/BattlePathUtils';
import { BattleEffectPool } from '#framework/battle/effect/BattleEffectPool';
import { BattleExpressionDyingType } from '#framework/battle/effect/BattleExpressionDyingType';
import { GOES_ON } from '#framework/battle/tree/BaseNode';
import { EaseType } from '#framework/runtime/EaseType';
import { EaseUtils } from '#framework/runtime/EaseUtils';
import type { Position } from '#framework/runtime/PosUtils';
import { sideSign } from '../utils/sideSign';
import { BattleNode } from './BattleNode';
import { MARCH_TIME, March } from './March';

enum Way {
  Stand,
  Run,
  Fall,
}

interface Coming {
  readonly entity: BattleEntityData;
  readonly way: Way;
  /** Seconds until he sets out. */
  begin: number;
  isThere: boolean;
}

const times = { [Way.Stand]: 0, [Way.Run]: 0.7, [Way.Fall]: 0.5 } as const;
/** Between two who come in the same way. */
const GAP = 0.08;
const OUTSIDE = 520;
const ABOVE = 760;
const LANDING_SHAKE = [0.3, 10, 3, 1.5] as const;
/** Nearer to his place than this, somebody stands on it. */
const AT_HOME = 1;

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
const fast = EaseUtils.GetEaseFun(EaseType.OutQuad);
const heavy = EaseUtils.GetEaseFun(EaseType.InQuad);

export interface EnterInfo {
  readonly allEntity: readonly number[];
  readonly enterType: BattleEnterSceneType;
  /** Those who come from above can wait there, and come by themselves later. Without it everybody comes. */
  readonly only?: 'ground' | 'sky';
}

/** Brings everybody to his place. Who stands there from the last round marches on to meet the others. */
export class EnterNode extends BattleNode {
  private readonly coming: Coming[] = [];
  private march: March | undefined;
  private passed = 0;
  private hasLanded = false;
  private readonly at: Position = { x: 0, y: 0, z: 0 };

  constructor(private readonly info: EnterInfo) {
    super();
  }

  protected override onBegin(): void {
    const { blackboard, info, coming } = this;
    const staying: number[] = [];
    for (const id of info.allEntity) {
      const entity = blackboard.getEntityData(id);
      if (!entity || entity.life <= 0) continue;
      const way = wayOf(entity, info.enterType);
      if (info.only && (info.only === 'sky') !== (way === Way.Fall)) continue;
      if (way === Way.Run && isAtHome(entity)) staying.push(id);
      else coming.push({ entity, way, begin: 0, isThere: false });
    }
    if (staying.length) this.march = new March(blackboard, staying);
    this.setOut();
  }

  protected override onAdvance(dt: number): number {
    const { march, coming } = this;
    this.passed += dt;
    march?.goTo(this.passed);
    let rest = march ? this.passed - MARCH_TIME : dt;
    for (const one of coming) if (!one.isThere) rest = Math.min(rest, this.bring(one));
    return rest < 0 ? GOES_ON : Math.min(rest, dt);
  }

  /** Whatever ends it, nobody is left outside, and the land stands still. */
  protected override onEnd(isFinished: boolean): void {
    this.march?.end();
    if (isFinished) for (const { entity, isThere } of this.coming) if (!isThere) this.land(entity);
  }

  /** One after another, so that the last arrives no sooner than the march ends. */
  private setOut(): void {
    const { blackboard, march, coming } = this;
    const count = new Map<string, number>();
    for (const one of coming) {
      const line = `${one.entity.campPosType} ${one.way}`;
      const place = count.get(line) ?? 0;
      count.set(line, place + 1);
      one.begin = one.way === Way.Stand ? 0 : GAP * place;
      if (one.way === Way.Run) blackboard.setEntityMoveSpeed(one.entity.entityId, 1);
    }
    if (!march) return;
    const last = Math.max(0, ...coming.map(({ begin, way }) => begin + times[way]));
    for (const one of coming) if (one.way !== Way.Stand) one.begin += Math.max(0, MARCH_TIME - last);
  }

  /** Answers how many seconds ago he has arrived. */
  private bring(one: Coming): number {
    const { march, passed, at } = this;
    const { entity, way, begin } = one;
    const isRight = entity.campPosType === Side.Right;
    // What is rooted in the ground comes with it.
    const end = way === Way.Stand && march && isRight ? MARCH_TIME : begin + times[way];
    one.isThere = passed >= end;
    if (one.isThere) {
      this.land(entity);
      if (way === Way.Run) this.blackboard.setEntityMoveSpeed(entity.entityId, 0);
      if (way === Way.Fall) this.shake(entity);
      return passed - end;
    }
    const { x, y } = entity.initPos;
    const part = way === Way.Stand ? 1 : Math.max(0, passed - begin) / times[way];
    at.x = x;
    at.y = y;
    if (way === Way.Run) at.x -= sideSign(entity.campPosType) * OUTSIDE * (1 - fast(part));
    else if (way === Way.Fall) at.y += ABOVE * (1 - heavy(part));
    else at.x += march?.ahead ?? 0;
    this.blackboard.setEntityPos(entity.entityId, at);
    return passed - end;
  }

  private land({ entityId, initPos }: BattleEntityData): void {
    this.blackboard.setEntityPos(entityId, initPos);
  }

  /** The first who comes down is the heaviest. */
  private shake({ initPos: { x, y } }: BattleEntityData): void {
    const { blackboard } = this;
    const dust = BattleEffectPool.get(BattlePathUtils.getSkillEffectPath('puff'));
    dust.position = { x, y };
    blackboard.effectMgr?.removeEffect(blackboard.effectMgr.addEffect(dust));
    if (this.hasLanded) return;
    this.hasLanded = true;
    blackboard.shakeCamera(...LANDING_SHAKE);
    blackboard.playSound(FightSound.Land);
  }
}

function wayOf({ entityId, exitWay, campPosType }: BattleEntityData, enterType: BattleEnterSceneType): Way {
  if (exitWay === CrystalTower || exitWay === Crystal || entityId % 100 >= 97) return Way.Stand;
  const [left, right] = ways[enterType] ?? ways[Normal];
  return campPosType === Side.Left ? left : right;
}

function isAtHome({ pos, initPos }: BattleEntityData): boolean {
  return Math.hypot(pos.x - initPos.x, pos.y - initPos.y) < AT_HOME;
}

import { BattlePathUtils } from '#framework/battle/data/BattlePathUtils';
import type { BattleResVo } from '#framework/battle/data/BattleResVo';
import { BattleEffectPool } from '#framework/battle/effect/BattleEffectPool';
import { BezierMotion } from '#framework/battle/effect/BezierMotion';
import { BulletFaceTargetBtType } from '#framework/battle/effect/BulletFaceTargetBtType';
import { DirectionType } from '#framework/battle/effect/DirectionType';
import { EffectLayerBtType } from '#framework/battle/effect/EffectLayerBtType';
import { MotionEventTypes, type MotionPoint } from '#framework/battle/effect/Motion';
import { MoveToBtType } from '#framework/battle/effect/MoveToBtType';
import { UniformlinearMotion } from '#framework/battle/effect/UniformlinearMotion';
import type { SkillCast } from '#framework/battle/tree/BehaviorTreeParserFactory';
import { EaseType } from '#runtime/EaseType';
import { PoolMgr } from '#runtime/PoolMgr';
import { PosUtils } from '#runtime/PosUtils';
import { BehaviorTreeUtils } from '../../tree/BehaviorTreeUtils';
import { BaseBulletBtNodeParser } from './BaseBulletBtNodeParser';
import type { Bullet } from './Bullet';
import { defaultFlight, type FlightData } from './bulletData';

/** Distance by which a flight's duration is estimated. */
const ESTIMATED_DISTANCE = 200;
/** Distance that a bullet still flies if its picture is longer than its way. */
const MIN_DISTANCE = 0.1;

type Offset = FlightData['BulletStartOffset'];

/** Sends a bullet to each target, or one to all of them, and hits them when it arrives. */
export class BulletLinearBtNodeParser extends BaseBulletBtNodeParser<FlightData> {
  private readonly bullets: Bullet[] = [];
  /** Results without an effect: applied when the first bullet starts, or after all hits. */
  private readonly before: BattleResVo[] = [];
  private readonly after: BattleResVo[] = [];
  /** Whether any result has needed a bullet. */
  private hasBullets = false;
  private isFirstStep = true;

  constructor(data: Partial<FlightData>, cast: SkillCast) {
    super(data, cast, defaultFlight(data));
  }

  override getCostTime(): number {
    const { Speed } = this._data;
    return super.getCostTime() + (Speed > 0 ? ESTIMATED_DISTANCE / Speed : 0);
  }

  override doActionOnce(): void {
    const { _data, blackboard } = this;
    if (_data.IsAoe) this.launchOne();
    else this.launchEach();
    for (const result of this.before.splice(0)) blackboard.executeRes(result);
    if (this.bullets.length && _data.BulletSound) blackboard.playSound(_data.BulletSound);
  }

  override onUpdate(dt: number): void {
    // In the first step the bullets are shown where they start.
    if (this.isFirstStep) {
      this.isFirstStep = false;
      return;
    }
    this.onUpdateHitDataHandler(dt);
    for (const bullet of this.bullets) {
      if (bullet.isMoveDone) this.hit(bullet, dt);
      else bullet.motion.onUpdate(dt);
    }
    for (let i = this.bullets.length - 1; i >= 0; i--) {
      if (this.bullets[i].isDone) endMotion(this.bullets.splice(i, 1)[0].motion);
    }
    if (this.bullets.length || !this.areTargetsBack) return;
    for (const result of this.after.splice(0)) this.blackboard.executeRes(result);
    this.complete();
  }

  override onDestory(): void {
    for (const { motion } of this.bullets.splice(0)) endMotion(motion);
    super.onDestory();
  }

  // --- the start ---

  private launchEach(): void {
    const { _skillVoList, _data } = this;
    for (const [i, result] of _skillVoList.entries()) {
      if (!this.needsBullet(result)) continue;
      const start = this.endOf(result, _data.BulletStartFaceTargetType, _data.BulletStartOffset);
      const end = this.endOf(result, _data.BulletEndFaceTargetType, _data.BulletEndOffset);
      this.launch(i, start, end);
    }
  }

  private launchOne(): void {
    const { _skillVoList, _data, blackboard } = this;
    const launched = _skillVoList.filter((result) => this.needsBullet(result));
    if (!launched.length) return;
    const { sourceId } = launched[launched.length - 1];
    const caster = blackboard.getEntityPos(sourceId);
    const field = BehaviorTreeUtils.movePositionSelecter(blackboard, _skillVoList, MoveToBtType.EnemyField);
    const place = (whose: FlightData['BulletStartFaceTargetType'], offset: Offset) =>
      shifted(BulletFaceTargetBtType[whose] === BulletFaceTargetBtType.Self ? caster : field, offset, 1);
    this.launch(
      _skillVoList.indexOf(launched[0]),
      place(_data.BulletStartFaceTargetType, _data.BulletStartOffset),
      place(_data.BulletEndFaceTargetType, _data.BulletEndOffset),
    );
    PosUtils.recover(caster);
    PosUtils.recover(field);
  }

  /** Whether a result needs a bullet. Side effect: one without an effect is queued in `before` or `after`. */
  private needsBullet(result: BattleResVo): boolean {
    if (!result.effectId) {
      (this.hasBullets ? this.after : this.before).push(result);
      return false;
    }
    const { sourceId, entityId } = result;
    const isNeeded =
      this.isResponsibleFor(result) && sourceId > 0 && entityId > 0 && this._data.BulletEffectPath !== '';
    this.hasBullets ||= isNeeded;
    return isNeeded;
  }

  private endOf(
    { sourceId, entityId }: BattleResVo,
    whose: FlightData['BulletStartFaceTargetType'],
    offset: Offset,
  ): MotionPoint {
    const { blackboard } = this;
    const id = BulletFaceTargetBtType[whose] === BulletFaceTargetBtType.Self ? sourceId : entityId;
    const at = blackboard.getEntityPos(id);
    const point = shifted(at, offset, blackboard.getEnitiyScale(id));
    PosUtils.recover(at);
    return point;
  }

  private launch(skillVoIdx: number, start: MotionPoint, end: MotionPoint): void {
    const { _data } = this;
    const effect = BattleEffectPool.get(BattlePathUtils.getSkillEffectPath(_data.BulletEffectPath));
    effect.isRandomAnimation = _data.IsRandomAnimation;
    effect.animationName = _data.BulletEffectName;
    effect.isLoop = true;
    effect.layer = EffectLayerBtType[_data.BulletEffectLayerType];
    effect.scale = _data.BulletEffectScale;
    effect.configSpeedRate = _data.BulletSpeedRate;
    const control = this.controlOf(start, end);
    advance(start, control ?? end, _data.BulletEffectLenth);
    effect.position = start;
    effect.angle = angleOf((control ?? end).x - start.x, (control ?? end).y - start.y);
    const id = this.addEffect(effect);
    const motion = this.makeMotion(id, start, end, control);
    motion.addListener(MotionEventTypes.Update, (_, [, at, way]: [number, MotionPoint, MotionPoint]) => {
      this.blackboard.effectMgr?.setEffectAngle(id, angleOf(way.x, way.y));
      this.blackboard.effectMgr?.setEffectPos(id, at);
    });
    const delayTime = _data.IsTriggerAffect ? _data.DelayTriggerTime : 0;
    const isMoveDone = false;
    const isDone = false;
    const bullet = { effect, skillVoIdx, motion, isMoveDone, isDone, delayTime, tiggerCount: this.times };
    motion.addListener(MotionEventTypes.Complete, (_, [, at]: [number, MotionPoint]) =>
      this.arrive(bullet, at),
    );
    this.bullets.push(bullet);
  }

  /** Control point of a curved way; undefined for a straight one. */
  private controlOf(start: MotionPoint, end: MotionPoint): MotionPoint | undefined {
    const { IsBezier, BezierOffset, IsRandomBezier, BezierRandomOffset, IsParabola, ParabolaHeight } =
      this._data;
    if (IsBezier) {
      const offset = { x: BezierOffset.x * (end.x >= start.x ? 1 : -1), y: BezierOffset.y };
      if (IsRandomBezier) {
        offset.x += Math.random() * BezierRandomOffset.x;
        offset.y += Math.random() * BezierRandomOffset.y;
        if (Math.random() < 0.5) offset.y = -offset.y;
      }
      return { x: start.x + offset.x, y: start.y + offset.y };
    }
    if (!IsParabola) return undefined;
    return { x: 0.3 * (start.x + end.x), y: Math.max(start.y, end.y) + ParabolaHeight };
  }

  private makeMotion(id: number, start: MotionPoint, end: MotionPoint, control: MotionPoint | undefined) {
    const { Speed, Ease } = this._data;
    if (control) {
      const motion = PoolMgr.impl(BezierMotion);
      motion.init(id, start, end, control, Speed, EaseType[Ease]);
      return motion;
    }
    const motion = PoolMgr.impl(UniformlinearMotion);
    motion.init(id, start, end, Speed);
    return motion;
  }

  // --- the arrival ---

  private arrive(bullet: Bullet, at: MotionPoint): void {
    const { _data, _skillVoList, blackboard } = this;
    const { effect, skillVoIdx } = bullet;
    bullet.isMoveDone = true;
    this.removeEffect(effect);
    if (_data.IsAoe) this.triggerAoeHitEffect();
    else this._willTiggr = this.triggerSingleHitEffect(_skillVoList[skillVoIdx], at);
    if (this._willTiggr) {
      for (const result of this.resultsOf(bullet)) {
        this.playHitBack(result);
        this.playHitFly(result);
      }
      this.playSound();
    }
    this.playShake();
    blackboard.effectMgr?.removeEffect(effect.id);
    this.hit(bullet, 0);
  }

  /** Carries out the hits that are due. */
  private hit(bullet: Bullet, dt: number): void {
    const { IsTriggerAffect, TriggerInterval } = this._data;
    bullet.delayTime -= dt;
    while (bullet.delayTime <= 0 && !bullet.isDone) {
      if (bullet.tiggerCount <= 0) bullet.isDone = true;
      else if (IsTriggerAffect) {
        for (const result of this.resultsOf(bullet)) this.apply(result, bullet.tiggerCount);
      }
      bullet.tiggerCount--;
      bullet.delayTime += TriggerInterval;
    }
  }

  /** The results that a bullet applies: its own, or all of the node's if there is one bullet for all targets. */
  private resultsOf({ skillVoIdx }: Bullet): readonly BattleResVo[] {
    const { _skillVoList, _data } = this;
    return _data.IsAoe
      ? _skillVoList.filter((result) => this.isResponsibleFor(result))
      : [_skillVoList[skillVoIdx]];
  }
}

function endMotion(motion: Bullet['motion']): void {
  motion.onDestory();
  PoolMgr.recover(motion);
}

/** Moves a point by an offset that is given for the left side, and mirrored on the right. */
function shifted({ x, y }: Offset, offset: Offset, scale: number): MotionPoint {
  const direction = x < 0 ? DirectionType.Front : DirectionType.Back;
  return { x: x + offset.x * scale * direction, y: y + offset.y * scale };
}

/** Moves a bullet's start towards a point by the length of its picture. */
function advance(start: MotionPoint, { x, y }: Offset, length: number): void {
  const way = Math.hypot(x - start.x, y - start.y);
  if (!way) return;
  const step = way < length ? way - MIN_DISTANCE : length;
  start.x += ((x - start.x) / way) * step;
  start.y += ((y - start.y) / way) * step;
}

const angleOf = (x: number, y: number) => (Math.atan2(y, x) * 180) / Math.PI;

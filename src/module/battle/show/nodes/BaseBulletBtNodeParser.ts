import { BattleCampPosType } from '#framework/battle/data/BattleClientDef';
import { BattlePathUtils } from '#framework/battle/data/BattlePathUtils';
import type { BattleResVo } from '#framework/battle/data/BattleResVo';
import { BATTLE_EFFECT_POS, campOf } from '#framework/battle/data/places';
import { BattleEffectPool } from '#framework/battle/effect/BattleEffectPool';
import { DirectionType } from '#framework/battle/effect/DirectionType';
import { EffectLayerBtType } from '#framework/battle/effect/EffectLayerBtType';
import { BtParserStatusType, GOES_ON } from '#framework/battle/tree/BaseNode';
import type { SkillCast } from '#framework/battle/tree/BehaviorTreeParserFactory';
import { EaseType } from '#runtime/EaseType';
import { EaseUtils } from '#runtime/EaseUtils';
import { PosUtils } from '#runtime/PosUtils';
import { BehaviorTreeUtils } from '../../tree/BehaviorTreeUtils';
import { EffectActionBtNodeParser } from '../../tree/EffectActionBtNodeParser';
import { directionOf } from '../../utils/directionOf';
import { defaultHit, type HitData } from './bulletData';
import { HitMotion } from './HitMotion';

const fast = EaseUtils.GetEaseFun(EaseType.OutQuart);
const even = EaseUtils.GetEaseFun(EaseType.Linear);

interface Point {
  readonly x: number;
  readonly y: number;
}

/** A result that one or several hits apply. */
interface Hit {
  readonly result: BattleResVo;
  /** Seconds until the next hit. */
  delay: number;
  /** Number of hits still to come. */
  left: number;
}

/** Base of all nodes that hit targets and apply results, with or without a bullet. */
export abstract class BaseBulletBtNodeParser<
  D extends HitData = HitData,
> extends EffectActionBtNodeParser<D> {
  /** Seconds of the step that were left when the node ended. */
  protected rest = 0;
  /** Whether the last hit had a target. */
  protected _willTiggr = false;
  private hits: Hit[] = [];
  private _playedHitback = new Set<number>();
  private _playedHitfly = new Set<number>();
  private readonly _hitBackData: HitMotion[] = [];

  constructor(data: Partial<D>, cast: SkillCast, defaults: D = defaultHit(data) as D) {
    super(data, cast, defaults);
    this._duration = GOES_ON;
  }

  override getCostTime(): number {
    const { IsTriggerAffect, DelayTriggerTime } = this._data;
    return IsTriggerAffect
      ? DelayTriggerTime + Math.max(this.hitsTime, this.hitbackTime, this.hitflyTime)
      : 0;
  }

  override onDestory(): void {
    for (const motion of this._hitBackData.splice(0)) motion.destroy();
    this.hits = [];
  }

  /** Number of hits per result, at least 1. */
  protected get times(): number {
    const { IsTriggerMulti, TiggerTimes } = this._data;
    return IsTriggerMulti ? Math.max(1, TiggerTimes) : 1;
  }

  protected override onAdvance(dt: number): number {
    super.onAdvance(dt);
    return this.isActive ? GOES_ON : this.rest;
  }

  protected complete(rest = 0): void {
    this.rest = rest;
    this._status = BtParserStatusType.Complete;
  }

  // --- hits without a flight ---

  /** Prepares the hits for every target. */
  protected intHitData(): void {
    const { DelayTriggerTime, Spread, IsTriggerAffect } = this._data;
    const met = IsTriggerAffect ? this._skillVoList.filter((result) => this.isResponsibleFor(result)) : [];
    this.hits = met.map((result, i) => ({
      result,
      delay: DelayTriggerTime + i * Spread,
      left: this.times,
    }));
  }

  /** Carries out the hits that are due and moves the targets. Ends the node after the last hit. */
  protected onUpdateHit(dt: number): void {
    let rest = dt;
    this.onUpdateHitDataHandler(dt);
    for (const hit of this.hits) {
      if (!hit.left) continue;
      hit.delay -= dt;
      while (hit.left > 0 && hit.delay <= 0) {
        this.hitTarget(hit);
        rest = Math.min(rest, -hit.delay);
        hit.left--;
        hit.delay += this._data.TriggerInterval;
      }
      if (hit.left) rest = GOES_ON;
    }
    if (rest !== GOES_ON && this.areTargetsBack) this.complete(rest);
  }

  /** Hits one target. Shake and sound come with the first target's hits only, as all targets share them. */
  private hitTarget(hit: Hit): void {
    const { result, left } = hit;
    this._willTiggr = this.triggerSingleHitEffect(result);
    this.playHitBack(result);
    this.playHitFly(result);
    this.apply(result, left);
    if (hit !== this.hits[0]) return;
    this.playShake();
    this.playSound();
  }

  // --- what a hit shows ---

  protected addHitEffect({ x, y }: Point, direction: DirectionType, angle: number): void {
    const { EffectPath, EffectName, Scale, FlipX, FlipY, EffectLayerType, SpeedRate, IgnoreFaceTo } =
      this._data;
    if (!EffectPath) return;
    const effect = BattleEffectPool.get(BattlePathUtils.getSkillEffectPath(EffectPath));
    effect.animationName = EffectName;
    effect.position = { x, y };
    effect.angle = angle;
    effect.scale = Scale;
    effect.flipX = FlipX;
    effect.flipY = FlipY;
    effect.layer = EffectLayerBtType[EffectLayerType];
    effect.configSpeedRate = SpeedRate;
    effect.direction = IgnoreFaceTo ? DirectionType.Front : direction;
    this.addEffect(effect);
  }

  /** Shows the hit on a target, at `point` or at the target's place. Returns false if there is nothing to hit. */
  protected triggerSingleHitEffect(result: BattleResVo | undefined, point?: Point): boolean {
    if (!result || !this.hasTarget(result)) return false;
    const { blackboard, _data } = this;
    const { entityId } = result;
    const at = blackboard.getEntityPos(entityId);
    const { x, y } = point ?? at;
    const { EffectOffset, Rotate } = _data;
    const scale = blackboard.getEnitiyScale(entityId);
    const direction = directionOf(blackboard.getEntityCampPosType(entityId));
    this.addHitEffect(
      { x: x + EffectOffset.x * scale * direction, y: y + EffectOffset.y * scale },
      direction,
      Rotate,
    );
    PosUtils.recover(at);
    return true;
  }

  protected triggerAllHitEffectOneByOne(): void {
    this._willTiggr = false;
    for (const result of this._skillVoList) if (this.triggerSingleHitEffect(result)) this._willTiggr = true;
  }

  /** Shows one hit for all, in the middle of their side. */
  protected triggerAoeHitEffect(): void {
    const { blackboard, _data } = this;
    const first = this._skillVoList.find((result) => this.hasTarget(result));
    const camp = campOf(first?.entityId ?? 0);
    this._willTiggr = camp !== 0;
    if (!camp) return;
    const side = blackboard.getCampPosType(camp);
    const [x, y] = BATTLE_EFFECT_POS[side === BattleCampPosType.Left ? '12' : '22'];
    const { EffectOffset, Rotate } = _data;
    this.addHitEffect({ x: x + EffectOffset.x, y: y + EffectOffset.y }, directionOf(side), Rotate);
  }

  protected playShake(): void {
    const { IsTriggerShake, ShakeDuration, ShakeRange, ShakeCount, ShakeDecay } = this._data;
    if (IsTriggerShake && this._willTiggr) {
      this.blackboard.shakeCamera(ShakeDuration, ShakeRange, ShakeCount, ShakeDecay);
    }
  }

  protected playSound(): void {
    if (this._data.Sound && this._willTiggr) this.blackboard.playSound(this._data.Sound);
  }

  // --- targets are pushed and thrown ---

  /** Pushes a target away from the other side, once in the node's life. */
  protected playHitBack(result: BattleResVo): void {
    const { IsHitback, HitbackDistance, HitbackTime, HitbackDelayTime, HitbackBackTime } = this._data;
    if (!IsHitback || !this.mayMove(result, this._playedHitback)) return;
    const direction = directionOf(this.blackboard.getEntityCampPosType(result.entityId));
    this.move(result, {
      x: -direction * HitbackDistance,
      y: 0,
      there: HitbackTime,
      rest: HitbackDelayTime,
      back: HitbackBackTime,
      easeThere: fast,
      easeBack: even,
    });
  }

  /** Throws a target up, once in the node's life. */
  protected playHitFly(result: BattleResVo): void {
    const { IsHitfly, HitflyDistance, HitflyTime, HitflyDelayTime, HitflyBackTime } = this._data;
    if (!IsHitfly || !this.mayMove(result, this._playedHitfly)) return;
    this.move(result, {
      x: 0,
      y: HitflyDistance,
      there: HitflyTime,
      rest: HitflyDelayTime,
      back: HitflyBackTime,
      easeThere: even,
      easeBack: fast,
    });
  }

  /** Whether all targets that the node has moved are back in their places. */
  protected get areTargetsBack(): boolean {
    return !this._hitBackData.length;
  }

  /** Moves the targets that were hit. Returns whether all are back in their places. */
  protected onUpdateHitDataHandler(dt: number): boolean {
    const motions = this._hitBackData;
    for (let i = motions.length - 1; i >= 0; i--) {
      if (motions[i].update(dt)) motions.splice(i, 1)[0].destroy();
    }
    return this.areTargetsBack;
  }

  // --- what a hit does ---

  /** Applies a result, or one part of it if it comes in several hits: `left` of them, this one included. */
  protected apply(result: BattleResVo, left: number): void {
    const { blackboard, times } = this;
    const { TriggerInterval } = this._data;
    if (times === 1) blackboard.executeRes(result);
    else if (result.isEventRes) {
      if (left !== times) return;
      // The simulation applies this result later, and reads the number of parts from the blackboard.
      const key = String(result.effectId);
      if (!blackboard.readStringData(key)) {
        blackboard.writeStringData(key, JSON.stringify({ TiggerTimes: times, TriggerInterval }));
      }
      blackboard.executeRes(result);
    } else blackboard.executeRes(result.part(left, times));
  }

  /** Whether this node applies the result. */
  protected isResponsibleFor(result: BattleResVo): boolean {
    return BehaviorTreeUtils.isEffectIDEnabled(this.blackboard, result, this._data.AffectId);
  }

  private hasTarget(result: BattleResVo): boolean {
    return result.entityId > 0 && result.effectId !== 0 && this.isResponsibleFor(result);
  }

  private mayMove(result: BattleResVo, moved: Set<number>): boolean {
    const { entityId } = result;
    if (moved.has(entityId) || !this.hasTarget(result)) return false;
    moved.add(entityId);
    return BehaviorTreeUtils.canBeHit(this.blackboard, result);
  }

  private move({ entityId }: BattleResVo, way: ConstructorParameters<typeof HitMotion>[2]): void {
    this._hitBackData.push(new HitMotion(this.blackboard, entityId, way));
  }

  private get hitsTime(): number {
    return this._data.TriggerInterval * (this.times - 1);
  }

  private get hitbackTime(): number {
    const { IsHitback, HitbackTime, HitbackDelayTime, HitbackBackTime } = this._data;
    return IsHitback ? HitbackTime + HitbackDelayTime + HitbackBackTime : 0;
  }

  private get hitflyTime(): number {
    const { IsHitfly, HitflyTime, HitflyDelayTime, HitflyBackTime } = this._data;
    return IsHitfly ? HitflyTime + HitflyDelayTime + HitflyBackTime : 0;
  }
}

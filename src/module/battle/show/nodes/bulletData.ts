import type { BulletFaceTargetBtType } from '#framework/battle/effect/BulletFaceTargetBtType';
import type { EffectLayerBtType } from '#framework/battle/effect/EffectLayerBtType';
import type { EaseType } from '#runtime/EaseType';

interface Offset {
  readonly x: number;
  readonly y: number;
}

/** Skill data name the members of our tables. */
type Layer = keyof typeof EffectLayerBtType;
type Whose = keyof typeof BulletFaceTargetBtType;

/** What a hit is told by. Seconds are the battle's, places are told for those on the left. */
export interface HitData {
  /** Which effect of the skill it brings; 0 for all. */
  readonly AffectId: number;
  /** Off: it only shows. */
  readonly IsTriggerAffect: boolean;
  readonly DelayTriggerTime: number;
  readonly IsTriggerMulti: boolean;
  readonly TiggerTimes: number;
  readonly TriggerInterval: number;
  /** From one target to the next. */
  readonly Spread: number;
  readonly EffectPath: string;
  readonly EffectName: string;
  readonly EffectOffset: Offset;
  readonly Rotate: number;
  readonly Scale: number;
  readonly FlipX: boolean;
  readonly FlipY: boolean;
  readonly EffectLayerType: Layer;
  readonly SpeedRate: number;
  readonly IgnoreFaceTo: boolean;
  readonly IsHitback: boolean;
  readonly HitbackDistance: number;
  readonly HitbackTime: number;
  readonly HitbackDelayTime: number;
  readonly HitbackBackTime: number;
  readonly IsHitfly: boolean;
  readonly HitflyDistance: number;
  readonly HitflyTime: number;
  readonly HitflyDelayTime: number;
  readonly HitflyBackTime: number;
  readonly IsTriggerShake: boolean;
  readonly ShakeDuration: number;
  readonly ShakeRange: number;
  readonly ShakeCount: number;
  readonly ShakeDecay: number;
  readonly Sound: string;
}

export interface FlightData extends HitData {
  /** One for all targets, towards the middle of their side. */
  readonly IsAoe: boolean;
  readonly BulletEffectPath: string;
  readonly BulletEffectName: string;
  readonly IsRandomAnimation: boolean;
  readonly BulletEffectLayerType: Layer;
  readonly BulletEffectScale: number;
  readonly BulletSpeedRate: number;
  /** It begins so far along its way. */
  readonly BulletEffectLenth: number;
  readonly BulletStartFaceTargetType: Whose;
  readonly BulletEndFaceTargetType: Whose;
  readonly BulletStartOffset: Offset;
  readonly BulletEndOffset: Offset;
  readonly Speed: number;
  readonly IsBezier: boolean;
  readonly BezierOffset: Offset;
  readonly IsRandomBezier: boolean;
  readonly BezierRandomOffset: Offset;
  readonly IsParabola: boolean;
  readonly ParabolaHeight: number;
  readonly Ease: keyof typeof EaseType;
  readonly BulletSound: string;
}

/** Light that lies behind those whom it meets, so that they stay in sight. */
const GROUND = new Set(['ring', 'cure', 'revive']);

/** Where an effect lies when nothing else is said. */
export const usualLayer = (effect = ''): Layer => (GROUND.has(effect) ? 'BOTTOM' : 'TOP');

/** The middle of a figure's body. */
const BODY: Offset = { x: 0, y: 55 };
const HERE: Offset = { x: 0, y: 0 };

/** What holds where the data say nothing. A distance, a height or a number of hits says itself that it is meant. */
export const usualHit = (data: Partial<HitData>): HitData => ({
  AffectId: 0,
  IsTriggerAffect: true,
  DelayTriggerTime: 0,
  IsTriggerMulti: (data.TiggerTimes ?? 1) > 1,
  TiggerTimes: 1,
  TriggerInterval: 0.16,
  Spread: 0,
  EffectPath: '',
  EffectName: '',
  EffectOffset: BODY,
  Rotate: 0,
  Scale: 1,
  FlipX: false,
  FlipY: false,
  EffectLayerType: usualLayer(data.EffectPath),
  SpeedRate: 1,
  IgnoreFaceTo: false,
  IsHitback: !!data.HitbackDistance,
  HitbackDistance: 0,
  HitbackTime: 0.08,
  HitbackDelayTime: 0,
  HitbackBackTime: 0.22,
  IsHitfly: !!data.HitflyDistance,
  HitflyDistance: 0,
  HitflyTime: 0.2,
  HitflyDelayTime: 0.05,
  HitflyBackTime: 0.25,
  IsTriggerShake: !!data.ShakeRange,
  ShakeDuration: 0.3,
  ShakeRange: 0,
  ShakeCount: 3,
  ShakeDecay: 1.5,
  Sound: '',
});

export const usualFlight = (data: Partial<FlightData>): FlightData => ({
  ...usualHit(data),
  // The bullet has come to the body already.
  EffectOffset: HERE,
  TriggerInterval: (data.TiggerTimes ?? 1) > 1 ? 0.16 : 0,
  IsAoe: false,
  BulletEffectPath: '',
  BulletEffectName: '',
  IsRandomAnimation: false,
  BulletEffectLayerType: 'TOP',
  BulletEffectScale: 1,
  BulletSpeedRate: 1,
  BulletEffectLenth: 40,
  BulletStartFaceTargetType: 'Self',
  BulletEndFaceTargetType: 'Target',
  BulletStartOffset: BODY,
  BulletEndOffset: BODY,
  Speed: 1500,
  IsBezier: false,
  BezierOffset: HERE,
  IsRandomBezier: false,
  BezierRandomOffset: HERE,
  IsParabola: !!data.ParabolaHeight,
  ParabolaHeight: 0,
  Ease: 'Linear',
  BulletSound: '',
});

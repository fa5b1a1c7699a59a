import type { BulletFaceTargetBtType } from '#framework/battle/effect/BulletFaceTargetBtType';
import type { EffectLayerBtType } from '#framework/battle/effect/EffectLayerBtType';
import type { EaseType } from '#runtime/EaseType';

interface Offset {
  readonly x: number;
  readonly y: number;
}

/** Skill data contain the names of these enums' members. */
type Layer = keyof typeof EffectLayerBtType;
type Whose = keyof typeof BulletFaceTargetBtType;

/** Settings of a hit in the skill data. Seconds are in the battle's time, offsets are for the left side. */
export interface HitData {
  /** Number of the skill's effect that the hit applies; 0 for all. */
  readonly AffectId: number;
  /** False if the hit is only shown. */
  readonly IsTriggerAffect: boolean;
  readonly DelayTriggerTime: number;
  readonly IsTriggerMulti: boolean;
  readonly TiggerTimes: number;
  readonly TriggerInterval: number;
  /** Seconds between the hits on one target and the next. */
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
  /** One bullet for all targets, towards the middle of their side. */
  readonly IsAoe: boolean;
  readonly BulletEffectPath: string;
  readonly BulletEffectName: string;
  readonly IsRandomAnimation: boolean;
  readonly BulletEffectLayerType: Layer;
  readonly BulletEffectScale: number;
  readonly BulletSpeedRate: number;
  /** Length of the bullet's picture: the bullet starts this far along its way. */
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

/** Effects that are drawn behind their targets, so that these stay visible. */
const BOTTOM_EFFECTS = new Set(['ring', 'cure', 'revive']);

/** Layer of an effect if the skill data name none. */
export const defaultLayer = (effect = ''): Layer => (BOTTOM_EFFECTS.has(effect) ? 'BOTTOM' : 'TOP');

/** Offset from a figure's feet to the middle of its body. */
const BODY_OFFSET: Offset = { x: 0, y: 55 };
const NO_OFFSET: Offset = { x: 0, y: 0 };

/** Defaults for missing settings. Pushes, throws, shakes and repeated hits are on if the data give their size. */
export const defaultHit = (data: Partial<HitData>): HitData => ({
  AffectId: 0,
  IsTriggerAffect: true,
  DelayTriggerTime: 0,
  IsTriggerMulti: (data.TiggerTimes ?? 1) > 1,
  TiggerTimes: 1,
  TriggerInterval: 0.16,
  Spread: 0,
  EffectPath: '',
  EffectName: '',
  EffectOffset: BODY_OFFSET,
  Rotate: 0,
  Scale: 1,
  FlipX: false,
  FlipY: false,
  EffectLayerType: defaultLayer(data.EffectPath),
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

export const defaultFlight = (data: Partial<FlightData>): FlightData => ({
  ...defaultHit(data),
  // The bullet already ends at the middle of the body.
  EffectOffset: NO_OFFSET,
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
  BulletStartOffset: BODY_OFFSET,
  BulletEndOffset: BODY_OFFSET,
  Speed: 1500,
  IsBezier: false,
  BezierOffset: NO_OFFSET,
  IsRandomBezier: false,
  BezierRandomOffset: NO_OFFSET,
  IsParabola: !!data.ParabolaHeight,
  ParabolaHeight: 0,
  Ease: 'Linear',
  BulletSound: '',
});

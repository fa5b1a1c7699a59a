import { EaseType } from './EaseType';

/** Maps the share of time to the share of the way. Both run from 0 to 1; some functions overshoot in between. */
export type EaseFunction = (t: number) => number;

const power =
  (exponent: number): EaseFunction =>
  (t) =>
    t ** exponent;

/** Moves backwards at first: by a tenth of the way with an overshoot of 1.70158. */
const back =
  (overshoot: number): EaseFunction =>
  (t) =>
    t * t * ((overshoot + 1) * t - overshoot);

const elastic =
  (period: number): EaseFunction =>
  (t) => {
    if (t <= 0 || t >= 1) return t;
    return -(2 ** (10 * (t - 1))) * Math.sin((t - 1 - period / 4) * ((2 * Math.PI) / period));
  };

/** Moves like a ball that falls to 1 and bounces three times, each time a quarter as high. */
function bounceOut(t: number): number {
  if (t < 1 / 2.75) return 7.5625 * t * t;
  if (t < 2 / 2.75) return 7.5625 * (t - 1.5 / 2.75) ** 2 + 0.75;
  if (t < 2.5 / 2.75) return 7.5625 * (t - 2.25 / 2.75) ** 2 + 0.9375;
  return 7.5625 * (t - 2.625 / 2.75) ** 2 + 0.984375;
}

/**
 * The curves of the "In" easings, from which the others are derived. "InOut" easings use `half` instead where the
 * usual curve would overshoot too little.
 */
const inCurves: Record<string, [curve: EaseFunction, half?: EaseFunction]> = {
  Quad: [power(2)],
  Cubic: [power(3)],
  Quart: [power(4)],
  Quint: [power(5)],
  Sine: [(t) => 1 - Math.cos((t * Math.PI) / 2)],
  Expo: [(t) => (t <= 0 ? 0 : 2 ** (10 * (t - 1)))],
  Circ: [(t) => 1 - Math.sqrt(Math.max(1 - t * t, 0))],
  Elastic: [elastic(0.3), elastic(0.45)],
  Back: [back(1.70158), back(1.70158 * 1.525)],
  Bounce: [(t) => 1 - bounceOut(1 - t)],
};

const linear: EaseFunction = (t) => t;
const curves: EaseFunction[] = [];
for (const [name, [curve, half = curve]] of Object.entries(inCurves)) {
  const place = (kind: string) => EaseType[`${kind}${name}` as keyof typeof EaseType];
  curves[place('In')] = curve;
  curves[place('Out')] = (t) => 1 - curve(1 - t);
  curves[place('InOut')] = (t) => (t < 0.5 ? half(2 * t) / 2 : 1 - half(2 - 2 * t) / 2);
}

/** The easings as functions. */
export class EaseUtils {
  /** An unknown easing is linear. */
  static GetEaseFun(ease: EaseType): EaseFunction {
    return curves[ease] ?? linear;
  }

  /** The easing function as options for a tween. */
  static GetEaseData(ease: EaseType): { easing: EaseFunction } {
    return { easing: EaseUtils.GetEaseFun(ease) };
  }
}

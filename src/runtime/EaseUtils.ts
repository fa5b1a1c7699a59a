import { EaseType } from './EaseType';

/** Leads from 0 at 0 to 1 at 1; some swing beyond that on the way. */
export type EaseFunction = (t: number) => number;

const power =
  (exponent: number): EaseFunction =>
  (t) =>
    t ** exponent;

/** Draws back before it goes: with a swing of 1.70158 by a tenth of the way. */
const back =
  (swing: number): EaseFunction =>
  (t) =>
    t * t * ((swing + 1) * t - swing);

const elastic =
  (period: number): EaseFunction =>
  (t) => {
    if (t <= 0 || t >= 1) return t;
    return -(2 ** (10 * (t - 1))) * Math.sin((t - 1 - period / 4) * ((2 * Math.PI) / period));
  };

/** A ball that falls on 1 and leaps three times, each time a quarter as high. */
function fall(t: number): number {
  if (t < 1 / 2.75) return 7.5625 * t * t;
  if (t < 2 / 2.75) return 7.5625 * (t - 1.5 / 2.75) ** 2 + 0.75;
  if (t < 2.5 / 2.75) return 7.5625 * (t - 2.25 / 2.75) ** 2 + 0.9375;
  return 7.5625 * (t - 2.625 / 2.75) ** 2 + 0.984375;
}

/**
 * The curves that start slowly; the others are made of them. Where halves of the usual curve would swing too
 * little, the one for both ends stands beside it.
 */
const slowStarts: Record<string, [curve: EaseFunction, half?: EaseFunction]> = {
  Quad: [power(2)],
  Cubic: [power(3)],
  Quart: [power(4)],
  Quint: [power(5)],
  Sine: [(t) => 1 - Math.cos((t * Math.PI) / 2)],
  Expo: [(t) => (t <= 0 ? 0 : 2 ** (10 * (t - 1)))],
  Circ: [(t) => 1 - Math.sqrt(Math.max(1 - t * t, 0))],
  Elastic: [elastic(0.3), elastic(0.45)],
  Back: [back(1.70158), back(1.70158 * 1.525)],
  Bounce: [(t) => 1 - fall(1 - t)],
};

const linear: EaseFunction = (t) => t;
const curves: EaseFunction[] = [];
for (const [name, [slow, half = slow]] of Object.entries(slowStarts)) {
  const place = (kind: string) => EaseType[`${kind}${name}` as keyof typeof EaseType];
  curves[place('In')] = slow;
  curves[place('Out')] = (t) => 1 - slow(1 - t);
  curves[place('InOut')] = (t) => (t < 0.5 ? half(2 * t) / 2 : 1 - half(2 - 2 * t) / 2);
}

/** The easings as functions. */
export class EaseUtils {
  /** An unknown easing is linear. */
  static GetEaseFun(ease: EaseType): EaseFunction {
    return curves[ease] ?? linear;
  }

  /** The same as options for a tween. */
  static GetEaseData(ease: EaseType): { easing: EaseFunction } {
    return { easing: EaseUtils.GetEaseFun(ease) };
  }
}

import { EaseType } from '#runtime/EaseType';
import { type EaseFunction, EaseUtils } from '#runtime/EaseUtils';

/** A curve by its name or number, or as a function from 0..1 to 0..1. */
export type Easing = EaseType | keyof typeof EaseType | EaseFunction;

export function easingFunction(easing: Easing): EaseFunction {
  if (typeof easing === 'function') return easing;
  return EaseUtils.GetEaseFun(typeof easing === 'string' ? EaseType[easing] : easing);
}

import { EaseType } from '#framework/runtime/EaseType';
import { EaseUtils } from '#framework/runtime/EaseUtils';

/** A curve by its name, or as a function from 0..1 to 0..1. */
export type Easing = EaseType | keyof typeof EaseType | ((t: number) => number);

export function easingFunction(easing: Easing): (t: number) => number {
  if (typeof easing === 'function') return easing;
  const named = typeof easing === 'string' ? EaseType[easing as keyof typeof EaseType] : undefined;
  return EaseUtils.GetEaseFun(named ?? (easing as EaseType));
}

/** How a step points at its target. */
export enum GuideType {
  /** Only words. */
  Words = 0,
  /** A finger. */
  Tap = 1,
  /** A finger that stays until the step is done, however many taps that takes. */
  TapAgain = 2,
}

const LAST_FINGER_TYPE = 3;

export const hasFinger = (type: GuideType): boolean => type >= GuideType.Tap && type <= LAST_FINGER_TYPE;

/** How a step points at its target. */
export enum GuideType {
  /** Only words. */
  Words = 0,
  /** A finger. */
  Tap = 1,
  /** A finger that comes back as often as it takes. */
  TapAgain = 2,
}

const LAST_FINGER = 3;

export const hasFinger = (type: GuideType): boolean => type >= GuideType.Tap && type <= LAST_FINGER;

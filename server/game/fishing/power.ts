import { maxPower, powerRecovery } from '#rules/fishing/power';
import { RecoveringTries } from '../tries/RecoveringTries';

/** Each cast costs a point. */
export const fishingPower = new RecoveringTries('Fishing', maxPower, powerRecovery);

import { constNumber } from '#config/constants';
import { triesNow } from '../growth/tries';

interface Power {
  power: number;
  /** When the last point came back, in server seconds. */
  recoverDt: number;
}

export const maxPower = (): number => constNumber('FishingMaxPower');
export const powerRecovery = (): number => constNumber('FishingRecoveryCD');

/** Points come back one by one, up to the maximum. Points bought beyond it stay. */
export function recovered({ power, recoverDt }: Power, now: number): Power {
  const { count, since } = triesNow({ count: power, since: recoverDt }, maxPower(), powerRecovery(), now);
  return { power: count, recoverDt: since };
}

import { ConstLO } from '#config/table/ConstLO';
import { triesNow } from '../growth/tries';

export interface Power {
  power: number;
  /** When the last point came back, in server seconds. */
  recoverDt: number;
}

export const maxPower = (): number => Number(ConstLO.get('FishingMaxPower')?.constValue);
export const powerRecovery = (): number => Number(ConstLO.get('FishingRecoveryCD')?.constValue);

/** Points come back one by one, up to the maximum. Points bought beyond it stay. */
export function recovered({ power, recoverDt }: Power, now: number): Power {
  const { count, since } = triesNow({ count: power, since: recoverDt }, maxPower(), powerRecovery(), now);
  return { power: count, recoverDt: since };
}

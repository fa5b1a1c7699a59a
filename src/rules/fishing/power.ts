import { ConstLO } from '#config/table/ConstLO';

export interface Power {
  power: number;
  /** When the last point came back, in server seconds. */
  recoverDt: number;
}

export const maxPower = (): number => Number(ConstLO.get('FishingMaxPower')?.constValue);
const recoveryTime = () => Number(ConstLO.get('FishingRecoveryCD')?.constValue);

/** Points come back one by one, up to the maximum. Points bought beyond it stay. */
export function recovered({ power, recoverDt }: Power, now: number): Power {
  const room = Math.max(0, maxPower() - power);
  const points = Math.min(room, Math.max(0, Math.floor((now - recoverDt) / recoveryTime())));
  return { power: power + points, recoverDt: recoverDt + points * recoveryTime() };
}

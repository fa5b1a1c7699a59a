import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { i18n } from '#runtime/i18n';
import { QualifyingUtils } from './QualifyingUtils';

const HOUR = 3600;

export interface IdleRate {
  readonly loader: BaseEntityDataLoader;
  /** Amount per hour. */
  readonly num: number;
}

/** Things that a level of the ladder earns by itself over time. */
export function idleRates(level: number): IdleRate[] {
  const row = QualifyingUtils.getLevelCfg(level);
  if (!row?.hangUpCd) return [];
  return [...(row.hangUpRewards?.entites ?? [])].map((loader) => ({
    loader,
    num: Math.round((loader.num * HOUR) / row.hangUpCd),
  }));
}

export const perHour = (num: number): string => i18n('${0}/小时', num);

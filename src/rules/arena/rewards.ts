import type { Triple } from '#config/column/columns';
import { HangUpLO } from '#config/table/hangUp';
import { EntityType } from '#proxy/proto/CommonProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { passReward } from '../growth/earnings';

/** Shares of a stage's gold that a victory and a defeat bring. */
const [VICTORY_SHARE, DEFEAT_SHARE] = [0.1, 0.05];

/** Gold for a fight that is as hard as this stage of the adventure. */
export function fightReward(isWon: boolean, stage: number): Triple[] {
  const existingStage = Math.min(HangUpLO.store.length, Math.max(1, Math.round(stage)));
  return passReward(existingStage)
    .filter(([type, code]) => type === EntityType.EEntityTypeMoney && code === Currency.EPropertyTypeGold)
    .map(([type, code, num]) => [
      type,
      code,
      Math.max(1, Math.round(num * (isWon ? VICTORY_SHARE : DEFEAT_SHARE))),
    ]);
}

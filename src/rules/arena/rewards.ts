import type { Triple } from '#config/column/columns';
import { HangUpLO } from '#config/table/hangUp';
import { EntityType } from '#proxy/proto/CommonProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { passReward } from '../growth/earnings';

/** Of the gold that a stage gives: for a fight that was won, and for one that was lost. */
const [WON, LOST] = [0.1, 0.05];

/** What a fight brings, whose fighters are as strong as this stage of the adventure asks for. */
export function fightReward(isWon: boolean, stage: number): Triple[] {
  const known = Math.min(HangUpLO.store.length, Math.max(1, Math.round(stage)));
  return passReward(known)
    .filter(([type, code]) => type === EntityType.EEntityTypeMoney && code === Currency.EPropertyTypeGold)
    .map(([type, code, num]) => [type, code, Math.max(1, Math.round(num * (isWon ? WON : LOST)))]);
}

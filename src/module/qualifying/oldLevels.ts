import type { BattleRecord_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { readJson } from '#runtime/readJson';

const levelIn = (values: string) => Number(readJson<{ oldLevel?: number }>(values || '{}').oldLevel ?? 0);

/** Levels of both players before a match; 0 if unknown. */
export const oldLevels = (
  record: BattleRecord_GameDef_S2C | undefined,
): readonly [attacker: number, defender: number] | undefined =>
  record && [levelIn(record.attackKeyStr), levelIn(record.defenceKeyStr)];

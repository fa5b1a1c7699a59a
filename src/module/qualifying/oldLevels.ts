import type { BattleRecord_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { readJson } from '#runtime/readJson';

const levelIn = (values: string) => Number(readJson<{ oldLevel?: number }>(values || '{}').oldLevel ?? 0);

/** The levels from which the two of a match came; 0: it isn't known. */
export const oldLevels = (
  record: BattleRecord_GameDef_S2C | undefined,
): readonly [attacker: number, defender: number] | undefined =>
  record && [levelIn(record.attackKeyStr), levelIn(record.defenceKeyStr)];

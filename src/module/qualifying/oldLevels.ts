import type { BattleRecord_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { readJson } from '#runtime/readJson';

/** A player's level before a match, from the player's values in its record; 0 if unknown. */
export const oldLevelIn = (values: string): number =>
  Number(readJson<{ oldLevel?: number }>(values || '{}').oldLevel ?? 0);

/** Levels of both players before a match; 0 if unknown. */
export const oldLevels = (
  record: BattleRecord_GameDef_S2C | undefined,
): readonly [attacker: number, defender: number] | undefined =>
  record && [oldLevelIn(record.attackKeyStr), oldLevelIn(record.defenceKeyStr)];

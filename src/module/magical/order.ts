import { MagicalLO } from '#config/table/magicals';
import type { Magical_GameDef_S2C } from '#proxy/proto/GameDefProto';

export const colorOf = ({ code }: Pick<Magical_GameDef_S2C, 'code'>): number =>
  MagicalLO.get(code)?.color ?? 0;

/** Compares artifacts for a list that starts with the least valuable one. */
export const leastFirst = (a: Magical_GameDef_S2C, b: Magical_GameDef_S2C): number =>
  colorOf(a) - colorOf(b) || a.starLevel - b.starLevel || a.level - b.level || a.code - b.code;

import { EntityType } from '#proxy/proto/CommonProto';

/** Codes have their entity type in front of seven digits. */
const CODES_PER_TYPE = 1e7;

/** The code of a thing by its number among those of its type. */
export const codeOf = (type: EntityType, number: number): number => type * CODES_PER_TYPE + number;

/** Codes of money have no type in front. */
export const typeOfCode = (code: number): EntityType =>
  Math.floor(code / CODES_PER_TYPE) || EntityType.EEntityTypeMoney;

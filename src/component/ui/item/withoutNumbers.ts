import { type EntityLike, type EntityRecord, recordOf } from '#framework/service/entity/EntityTypes';

/**
 * For rewards that were claimed: many amounts grow with the player's stage, and what was given before would seem more than
 * it was.
 */
export const withoutNumbers = (things: Iterable<EntityLike>): EntityRecord[] =>
  Array.from(things, (thing) => ({ ...recordOf(thing), hidesNum: true }));

import type { EntityRecord } from '#framework/service/entity/EntityTypes';

/**
 * For rewards that were claimed: many amounts grow with the player's stage, and what was given before would seem more than
 * it was.
 */
export const withoutNumbers = (things: Iterable<EntityRecord>): EntityRecord[] =>
  Array.from(things, ({ type, code, num }) => ({ type, code, num, hidesNum: true }));

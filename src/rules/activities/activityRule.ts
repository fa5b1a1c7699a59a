import type { Triple } from '#config/column/columns';
import type { Reader } from './reading';

/** Something that can be claimed now. Its number is what the claim names. */
export type Due = readonly [id: number, gift: readonly Triple[]];

/**
 * What client and server must agree on of an activity: how its configuration (C) and the player's part in it (D) are
 * read, and what is ready for him. What lights the red dot is what the server gives.
 */
export interface ActivityRule<C, D, WrittenC = unknown, WrittenD = unknown> {
  readonly config: Reader<C, WrittenC>;
  readonly data: Reader<D, WrittenD>;
  /** Without it nothing is ever claimed by number. */
  ready?(config: C, data: D): Iterable<Due>;
}

/** Declares one; its types follow from the readers. */
export const activityRule = <C, D, WrittenC, WrittenD>(
  config: Reader<C, WrittenC>,
  data: Reader<D, WrittenD>,
  ready?: (config: C, data: D) => Iterable<Due>,
): ActivityRule<C, D, WrittenC, WrittenD> => ({ config, data, ready });

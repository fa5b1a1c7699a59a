import type { Triple } from '#config/column/columns';
import type { Reader } from './reading';

/** A reward that can be claimed now, and the number by which a claim names it. */
export type Due = readonly [id: number, gift: readonly Triple[]];

/**
 * The rules of an activity that client and server share: how its configuration (C) and the player's data (D) are read,
 * and which rewards are ready. Red dots and the server's answers both follow from these.
 */
export interface ActivityRule<C, D, WrittenC = unknown, WrittenD = unknown> {
  readonly config: Reader<C, WrittenC>;
  readonly data: Reader<D, WrittenD>;
  /** Left out by activities without rewards that are claimed by number. */
  ready?(config: C, data: D): Iterable<Due>;
}

/** The rewards that can be claimed now. There are none without `part`: the records haven't arrived yet. */
export const dueIn = <C, D>(
  rule: ActivityRule<C, D>,
  part: { readonly config: C; readonly data: D } | undefined,
): readonly Due[] => (part && rule.ready ? [...rule.ready(part.config, part.data)] : []);

/** Declares a rule. Its types follow from the readers. */
export const activityRule = <C, D, WrittenC, WrittenD>(
  config: Reader<C, WrittenC>,
  data: Reader<D, WrittenD>,
  ready?: (config: C, data: D) => Iterable<Due>,
): ActivityRule<C, D, WrittenC, WrittenD> => ({ config, data, ready });

import type { List } from '#runtime/List';
import type { JsonText } from '#runtime/readJson';
import { CellKind, type Column } from './Column';
import type { Rewards } from './rewards';

/** Entity type, code and amount. */
export type Triple = readonly [type: number, code: number, num: number];
/** Attribute type and value. */
export type Pair = readonly [type: number, value: number];
interface Vector {
  readonly x: number;
  readonly y: number;
}

export const int: Column<number> = { kind: CellKind.Int, weight: 1 };
export const long: Column<number> = { kind: CellKind.Long, weight: 1 };
/** For the elements of lists. */
export const number: Column<number> = { kind: CellKind.Number, weight: 1 };
export const string: Column<string> = { kind: CellKind.String, weight: 3 };
/** A text that is shown in the player's language. */
export const localised: Column<string> = { kind: CellKind.Localised, weight: 6 };

/** JSON that is parsed when the row is read. */
export function json<T>(): Column<T> {
  return { kind: CellKind.Json, weight: 6 };
}

/** JSON that the row holds as a text, for its users to parse. An empty text means an empty list. */
export function jsonText<T>(): Column<JsonText<T>, T | ''> {
  return { kind: CellKind.JsonText, weight: 3 };
}

/** Rewards or costs as `jsonText`. */
export const triples = jsonText<readonly Triple[]>();
/** Attributes as `jsonText`. */
export const pairs = jsonText<readonly Pair[]>();

/** A list of cells. An empty one is undefined in the row. */
export function listOf<T, W>(element: Column<T, W>): Column<List<T> | undefined, readonly W[]> {
  return { kind: CellKind.List, weight: 6, element };
}

/** Rewards or costs as the list class that the game's screens work with. */
export const rewards: Column<Rewards, readonly Triple[]> = {
  kind: CellKind.Rewards,
  weight: 6,
};

export const vector: Column<Vector> = { kind: CellKind.Vector, weight: 6 };

import type { HelpRow } from '#config/table/helpRow';
import { tryReadJson } from '#runtime/tryReadJson';

/**
 * Reads a value of an activity in whatever form it arrives: lists may come as objects with numeric keys, as texts, or
 * not at all. Readers are combined in the shape of the value, and give it its type:
 * `list(columns({ code: whole }, { day: whole }, { gifts }))` reads `[[1, 2, [[1, 1, 50]]], …]`.
 */
export interface Reader<T, W = T> {
  (value: unknown): T;
  /** Never set: carries the type of what servers write for it. */
  readonly written?: W;
}

/** The type that a reader returns. */
export type Read<R> = R extends Reader<infer T, unknown> ? T : never;

/** The type that a server writes for a reader: arrays where `columns` returns objects. */
export type Written<R> = R extends Reader<unknown, infer W> ? W : never;

type AnyReader = Reader<unknown, unknown>;

const isText = (value: unknown) => typeof value === 'string';

/** A number, or 0. */
export const whole: Reader<number> = (value) => Number(value) || 0;

/** A number, or undefined, where that differs from 0. */
export const maybe: Reader<number | undefined> = (value) =>
  value === undefined || value === null || value === '' ? undefined : whole(value);

export const text: Reader<string> = (value) => String(value ?? '');

/** 0, "0", "false" and missing values are false. */
export const flag: Reader<boolean, boolean | number> = (value) =>
  Boolean(value) && value !== '0' && value !== 'false';

/** The value as it came, for callers who read it themselves. */
export const any: Reader<unknown> = (value) => value;

const valuesOf = (value: unknown): readonly unknown[] => {
  const read = isText(value) ? tryReadJson(value) : value;
  if (Array.isArray(read)) return read;
  return typeof read === 'object' && read !== null ? Object.values(read) : [];
};

export const list =
  <T, W>(each: Reader<T, W>): Reader<readonly T[], readonly W[]> =>
  (value) =>
    valuesOf(value).map((one) => each(one));

/** The first of a list of numbers, or 0. Tasks write their goals like this. */
export const first: Reader<number, readonly number[]> = (value) => list(whole)(value)[0] ?? 0;

/** Reads a short row, such as a triple, by position into a tuple. Places missing at its end count as empty. */
export const row =
  <const R extends readonly AnyReader[]>(
    ...places: R
  ): Reader<{ readonly [I in keyof R]: Read<R[I]> }, { readonly [I in keyof R]: Written<R[I]> }> =>
  (value) => {
    const values = valuesOf(value);
    return places.map((read, place) => read(values[place])) as never;
  };

/** The rules of an activity, for its help screen. */
export const help: Reader<readonly HelpRow[]> = list(row(text, whole));

/** One place of a row: its name and its reader, or `any` where no code reads it. */
type Column = AnyReader | { readonly [name: string]: AnyReader };
type NameIn<C> = C extends AnyReader ? never : keyof C;
type MemberOf<C, N extends PropertyKey> = C extends { readonly [M in N]: infer R } ? Read<R> : never;
type WrittenAt<C> = C extends AnyReader ? Written<C> : Written<C[keyof C]>;

/**
 * Reads a row by position into an object: `columns({ code: whole }, any, { gifts })` makes `{ code: 1, gifts: [] }` of
 * `[1, 0, []]`. Places missing at the row's end count as empty.
 */
export const columns = <const C extends readonly Column[]>(
  ...places: C
): Reader<
  { readonly [N in NameIn<C[number]>]: MemberOf<C[number], N> },
  { readonly [I in keyof C]: WrittenAt<C[I]> }
> => {
  const members = places.flatMap((column, place) =>
    typeof column === 'function'
      ? []
      : Object.entries(column).map(([name, read]) => [name, read, place] as const),
  );
  return (value) => {
    const values = valuesOf(value);
    return Object.fromEntries(members.map(([name, read, place]) => [name, read(values[place])])) as never;
  };
};

/** Reads an object by the names of its members, and leaves out all others. */
export const record =
  <R extends { readonly [name: string]: AnyReader }>(
    members: R,
  ): Reader<{ readonly [N in keyof R]: Read<R[N]> }, { readonly [N in keyof R]: Written<R[N]> }> =>
  (value) => {
    const values = isText(value) ? tryReadJson(value) : value;
    const from = (typeof values === 'object' && values ? values : {}) as Record<string, unknown>;
    return Object.fromEntries(
      Object.entries(members).map(([name, read]) => [name, read(from[name])]),
    ) as never;
  };

/** Reads an object of numbers, such as amounts by item. */
export const counts: Reader<Readonly<Record<string, number>>> = (value) => {
  const read = isText(value) ? tryReadJson(value) : value;
  return Object.fromEntries(Object.entries(read ?? {}).map(([name, num]) => [name, whole(num)]));
};

/** Reads things with their amounts: `[[type, code, num], …]`. */
export const gifts = list(row(whole, whole, whole));

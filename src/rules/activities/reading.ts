import { tryReadJson } from '#runtime/tryReadJson';

/**
 * Reads a value that an activity tells, whatever has come: lists may arrive as objects with numbers for keys, as texts,
 * or not at all. Readers are put together like the value itself, and give it its type:
 * `list(row(whole, whole, gifts))` reads `[[1, 2, [[1, 1, 50]]], …]`.
 */
export type Reader<T> = (value: unknown) => T;

/** What a reader gives. */
export type Read<R> = R extends Reader<infer T> ? T : never;

const isText = (value: unknown) => typeof value === 'string';

/** A number, or 0. */
export const whole: Reader<number> = (value) => Number(value) || 0;

/** A number, where 0 and nothing mean different things. */
export const maybe: Reader<number | undefined> = (value) =>
  value === undefined || value === null || value === '' ? undefined : whole(value);

export const text: Reader<string> = (value) => String(value ?? '');

/** 0, "0", "false" and nothing are false. */
export const flag: Reader<boolean> = (value) => Boolean(value) && value !== '0' && value !== 'false';

/** Anything, for whoever reads it himself. */
export const any: Reader<unknown> = (value) => value;

const valuesOf = (value: unknown): readonly unknown[] => {
  const read = isText(value) ? tryReadJson(value) : value;
  if (Array.isArray(read)) return read;
  return typeof read === 'object' && read !== null ? Object.values(read) : [];
};

export const list =
  <T>(each: Reader<T>): Reader<readonly T[]> =>
  (value) =>
    valuesOf(value).map((one) => each(one));

/** Read by position. What is missing at its end counts as nothing. */
export const row =
  <const R extends readonly Reader<unknown>[]>(
    ...columns: R
  ): Reader<{ readonly [I in keyof R]: Read<R[I]> }> =>
  (value) => {
    const values = valuesOf(value);
    return columns.map((column, place) => column(values[place])) as never;
  };

/** Read by name. Members that aren't named here are left out. */
export const record =
  <R extends { readonly [name: string]: Reader<unknown> }>(
    members: R,
  ): Reader<{ readonly [N in keyof R]: Read<R[N]> }> =>
  (value) => {
    const values = isText(value) ? tryReadJson(value) : value;
    const from = (typeof values === 'object' && values ? values : {}) as Record<string, unknown>;
    return Object.fromEntries(
      Object.entries(members).map(([name, read]) => [name, read(from[name])]),
    ) as never;
  };

/** Numbers by their names, such as counts by what they count. */
export const counts: Reader<Readonly<Record<string, number>>> = (value) => {
  const read = isText(value) ? tryReadJson(value) : value;
  return Object.fromEntries(Object.entries(read ?? {}).map(([name, num]) => [name, whole(num)]));
};

/** Things and how many of each: `[[type, code, num], …]`. */
export const gifts = list(row(whole, whole, whole));

type Reviver = (key: string, value: unknown) => unknown;

/** JSON in a text field of a data table, with the type of its content: `readJson(row.costs)` returns a `T`. */
export interface JsonText<T> {
  /** Never set; carries the type of the content. */
  readonly holds: T;
}

/**
 * Reads a value that may be JSON text, already parsed, or missing: objects are returned unchanged, a missing value
 * gives an empty array, and a damaged text throws the parser's own error.
 */
export function readJson<T>(value: JsonText<T> | undefined): T;
export function readJson<T = unknown>(value: unknown, reviver?: Reviver): T;
export function readJson(value: unknown, reviver?: Reviver): unknown {
  if (typeof value === 'object') return value;
  if (!value) return [];
  return JSON.parse(String(value).trim(), reviver);
}

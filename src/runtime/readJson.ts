type Reviver = (key: string, value: unknown) => unknown;

/** JSON that a data table holds as a text. It can only be read: `readJson(row.costs)` knows what comes. */
export interface JsonText<T> {
  /** Never set: keeps the type of what it holds. */
  readonly holds: T;
}

/**
 * Reads a value that may come as JSON text, already read, or not at all: objects pass through, nothing gives
 * an empty array, and a damaged text raises the parser's own error.
 */
export function readJson<T>(value: JsonText<T> | undefined): T;
export function readJson<T = unknown>(value: unknown, reviver?: Reviver): T;
export function readJson(value: unknown, reviver?: Reviver): unknown {
  if (typeof value === 'object') return value;
  if (!value) return [];
  return JSON.parse(String(value).trim(), reviver);
}

type Reviver = (key: string, value: unknown) => unknown;

/**
 * Reads a value that may come as JSON text, already read, or not at all: objects pass through, nothing gives
 * an empty array, and a damaged text raises the parser's own error.
 */
export function readJson<T = unknown>(value: unknown, reviver?: Reviver): T {
  if (typeof value === 'object') return value as T;
  if (!value) return [] as T;
  return JSON.parse(String(value).trim(), reviver) as T;
}

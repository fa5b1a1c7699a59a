import { readJson } from './readJson';

/** `readJson` for texts from outside: a damaged or missing one gives undefined. */
export function tryReadJson<T = unknown>(value: unknown): T | undefined {
  try {
    return value ? readJson<T>(value) : undefined;
  } catch {
    return undefined;
  }
}

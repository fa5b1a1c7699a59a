import { readJson } from './readJson';

/** `readJson` for texts from outside: one that is damaged or missing gives nothing. */
export function tryReadJson<T = unknown>(value: unknown): T | undefined {
  try {
    return value ? readJson<T>(value) : undefined;
  } catch {
    return undefined;
  }
}

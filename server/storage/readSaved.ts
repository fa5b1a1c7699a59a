import { existsSync, readFileSync, renameSync } from 'node:fs';
import { clock } from '#runtime/Clock';

/**
 * Answers the value of a saved file. One that can't be read, or holds something else, is put aside, and the last good
 * one beside it serves.
 */
export function readSaved<T>(
  path: string,
  log: (line: string) => void,
  isSound = (value: unknown): value is T => value !== undefined,
): T | undefined {
  for (const file of [path, previous(path)]) {
    if (!existsSync(file)) continue;
    try {
      const value: unknown = JSON.parse(readFileSync(file, 'utf8'));
      if (isSound(value)) return value;
      putAside(file, 'it holds something else', log);
    } catch (error) {
      // What the parser says quotes the file, secrets included.
      putAside(file, error instanceof SyntaxError ? 'it is damaged' : (error as Error).message, log);
    }
  }
  return undefined;
}

/** Somebody may still mend it, so it is never written over. */
function putAside(file: string, why: string, log: (line: string) => void): void {
  const aside = `${file}.damaged-${clock.now()}`;
  try {
    renameSync(file, aside);
    log(`Cannot read ${file}, ${why}. It is kept as ${aside}`);
  } catch (error) {
    log(`Cannot read ${file}, ${why}. It stays there: ${(error as Error).message}`);
  }
}

/** Where the last good state stays. */
export const previous = (path: string) => `${path}.last`;

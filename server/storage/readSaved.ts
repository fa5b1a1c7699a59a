import { existsSync, readFileSync, renameSync } from 'node:fs';
import { clock } from '#runtime/Clock';

/**
 * Reads a saved file. If it is damaged or has the wrong shape, it is renamed, and the previous version beside it is
 * used.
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
      putAside(file, 'it has the wrong shape', log);
    } catch (error) {
      // The parser's message would quote the file, including secrets.
      putAside(file, error instanceof SyntaxError ? 'it is damaged' : (error as Error).message, log);
    }
  }
  return undefined;
}

/** Renames a damaged file instead of overwriting it, as it may be repaired by hand. */
function putAside(file: string, why: string, log: (line: string) => void): void {
  const aside = `${file}.damaged-${clock.now()}`;
  try {
    renameSync(file, aside);
    log(`Cannot read ${file}, ${why}. It is kept as ${aside}`);
  } catch (error) {
    log(`Cannot read ${file}, ${why}. It stays there: ${(error as Error).message}`);
  }
}

/** Path of the previous version of a file. */
export const previous = (path: string) => `${path}.last`;

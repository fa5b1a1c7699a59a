import { existsSync, readFileSync, renameSync } from 'node:fs';
import { link, open, rename, rm } from 'node:fs/promises';
import { dirname } from 'node:path';
import { clock } from '#framework/runtime/Clock';

/** Changes that come close together are written once. */
const DELAY = 200;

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

const previous = (path: string) => `${path}.last`;

/**
 * A value kept as JSON. Whenever the process ends, the file holds a whole state: each is written beside the old
 * one, brought to the disk, and only then takes its place.
 */
export class SavedFile {
  private timer = 0;
  private lastWrite: Promise<void> = Promise.resolve();
  private written: string;

  constructor(
    private readonly path: string,
    private readonly value: unknown,
    /** The file holds this value already. */
    isSaved: boolean,
    private readonly log: (line: string) => void,
  ) {
    this.written = isSaved ? JSON.stringify(value) : '';
  }

  /** The value may have changed. */
  touch(): void {
    this.timer ||= clock.after(DELAY, () => {
      this.flush().catch((error) => this.log(`Cannot save ${this.path}: ${error}`));
    });
  }

  /** Fulfilled once the value as it is now is on the disk. */
  flush(): Promise<void> {
    clock.cancel(this.timer);
    this.timer = 0;
    const write = this.lastWrite.then(() => this.write());
    this.lastWrite = write.catch(() => undefined);
    return write;
  }

  private async write(): Promise<void> {
    const { path } = this;
    const text = JSON.stringify(this.value);
    if (text === this.written) return;
    const next = `${path}.next`;
    const file = await open(next, 'w', 0o600);
    try {
      await file.writeFile(text);
      await file.sync();
    } finally {
      await file.close();
    }
    // A second name for the old state, so that there is no moment without one.
    if (existsSync(path)) {
      await rm(previous(path), { force: true });
      await link(path, previous(path));
    }
    await rename(next, path);
    await syncFolder(dirname(path));
    this.written = text;
  }
}

/** Brings the new name to the disk too, where the system can do that. */
async function syncFolder(folder: string): Promise<void> {
  const handle = await open(folder, 'r').catch(() => undefined);
  await handle?.sync().catch(() => undefined);
  await handle?.close();
}

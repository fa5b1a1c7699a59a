import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, renameSync, rmSync } from 'node:fs';
import { link, open, rename, rm } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { setTimeout } from 'node:timers/promises';
import { clock } from '#runtime/Clock';
import { previous, readSaved } from './readSaved';

type Log = (line: string) => void;

/** Seconds from a change until it is written, together with all others made meanwhile. */
const SAVE_DELAY = 0.2;
/** Seconds until a failed save is repeated. */
const RETRY_DELAY = 1;
/** Number of attempts to replace a file that another program is reading, and the milliseconds between them. */
const [MAX_TRIES, TRY_DELAY] = [20, 50];
/** Maximum number of files open at a time, as the system limits it. */
const MAX_OPEN = 32;
/** File with the names and digests of the files that are being replaced together. */
const LIST_FILE = 'saving.json';

/** A value that is saved to a file. */
export interface SavedFile {
  /** Marks the value as changed, or about to change. It is saved a moment later. */
  touch(): void;
  /** Saves the value now. Resolves when it is on the disk, even if other files fail. */
  save(): Promise<void>;
  /** Deletes the file, and stops saving the value. */
  remove(): Promise<void>;
}

interface Entry {
  readonly name: string;
  readonly value: unknown;
  /** Content of the file on the disk. */
  written: string;
}

interface Change {
  readonly entry: Entry;
  readonly text: string;
}

/**
 * Saves values as JSON files below one folder. The files stay consistent with each other, even if the process is
 * killed: new versions are written beside the old ones, then a list of them, and only then the files are replaced. The
 * next start finishes an interrupted replacement. Files that can't be written are skipped and tried again.
 */
export class SavedFiles {
  private readonly touched = new Set<Entry>();
  private timer = 0;
  private lastSave: Promise<void> = Promise.resolve();
  /** Entries that the last save couldn't write. */
  private failed = new Set<Entry>();
  private isClosed = false;

  constructor(
    readonly folder: string,
    readonly log: Log,
  ) {
    mkdirSync(folder, { recursive: true, mode: 0o700 });
    this.finish();
  }

  /** Reads a file. Undefined if it is missing, damaged or of the wrong shape. */
  read<T>(name: string, isSound: (value: unknown) => value is T): T | undefined {
    return readSaved(join(this.folder, name), this.log, isSound);
  }

  /** Starts saving a value under a name such as "accounts/anna.json". `isSaved`: the file already contains it. */
  keep(name: string, value: unknown, isSaved: boolean): SavedFile {
    mkdirSync(dirname(join(this.folder, name)), { recursive: true, mode: 0o700 });
    const entry = { name, value, written: isSaved ? JSON.stringify(value) : '' };
    return {
      touch: () => this.touch(entry),
      save: async () => {
        if (this.isClosed) throw new Error(`Too late to save ${name}`);
        this.touched.add(entry);
        await this.flush().catch(() => this.flushIn(RETRY_DELAY));
        if (this.failed.has(entry)) throw new Error(`Cannot save ${name}`);
      },
      remove: () => this.remove(entry),
    };
  }

  /** Saves all changed values now. Resolves when they are on the disk. */
  flush(): Promise<void> {
    clock.cancel(this.timer);
    this.timer = 0;
    const save = this.lastSave.then(() => this.save());
    this.lastSave = save.catch(() => undefined);
    return save;
  }

  /** Saves all changed values. Nothing is written afterwards, as another server may use the folder then. */
  close(): Promise<void> {
    const last = this.flush();
    this.isClosed = true;
    return last;
  }

  /** Deletes a file, after running saves that could still write it. */
  private remove(entry: Entry): Promise<void> {
    const removal = this.lastSave.then(async () => {
      this.touched.delete(entry);
      const path = join(this.folder, entry.name);
      for (const file of [join(this.folder, next(entry.name)), path, previous(path)]) {
        await rm(file, { force: true });
      }
    });
    this.lastSave = removal.catch(() => undefined);
    return removal;
  }

  private touch(entry: Entry): void {
    this.touched.add(entry);
    this.flushIn(SAVE_DELAY);
  }

  private flushIn(seconds: number): void {
    if (this.isClosed) return;
    this.timer ||= clock.after(seconds, () => {
      this.flush().catch(() => this.flushIn(RETRY_DELAY));
    });
  }

  /** Writes all changed values. All are converted to JSON before the first write, so that they belong to one moment. */
  private async save(): Promise<void> {
    const failed = new Set<Entry>();
    const touched = [...this.touched];
    this.touched.clear();
    const changes = touched.flatMap((entry): Change[] => {
      try {
        const text = JSON.stringify(entry.value);
        return text === entry.written ? [] : [{ entry, text }];
      } catch (error) {
        this.fail(entry, error, failed);
        return [];
      }
    });
    const ready = await this.each(changes, failed, ({ entry, text }) => this.write(next(entry.name), text));
    const placed = await this.placeTogether(ready, failed);
    for (const { entry, text } of placed) entry.written = text;
    this.failed = failed;
    // Saved again with the next change or retry.
    for (const entry of failed) this.touched.add(entry);
    if (failed.size) throw new Error(`${failed.size} files could not be saved`);
  }

  /** Replaces the old files by the new versions. Returns the changes that succeeded. */
  private async placeTogether(changes: readonly Change[], failed: Set<Entry>): Promise<readonly Change[]> {
    if (!changes.length) return changes;
    if (changes.length > 1) {
      const list = Object.fromEntries(changes.map(({ entry, text }) => [entry.name, digest(text)]));
      try {
        await this.write(LIST_FILE, JSON.stringify(list));
      } catch (error) {
        for (const { entry } of changes) this.fail(entry, error, failed);
        return [];
      }
    }
    const placed = await this.each(changes, failed, ({ entry }) => whenFree(() => this.place(entry.name)));
    const folders = new Set(placed.map(({ entry }) => dirname(join(this.folder, entry.name))));
    await Promise.all([...folders].map(syncFolder));
    // If one has failed, the list stays for the next start.
    if (placed.length === changes.length) await rm(join(this.folder, LIST_FILE), { force: true });
    return placed;
  }

  /** Runs a function for each change, up to `MAX_OPEN` at a time. Returns the changes that succeeded. */
  private async each(
    changes: readonly Change[],
    failed: Set<Entry>,
    act: (change: Change) => Promise<void>,
  ): Promise<readonly Change[]> {
    const left = changes.values();
    const work = async () => {
      for (const change of left) await act(change).catch((error) => this.fail(change.entry, error, failed));
    };
    await Promise.all(Array.from({ length: MAX_OPEN }, work));
    return changes.filter(({ entry }) => !failed.has(entry));
  }

  private fail(entry: Entry, error: unknown, failed: Set<Entry>): void {
    failed.add(entry);
    if (!this.failed.has(entry)) this.log(`Cannot save ${entry.name}: ${error}`);
  }

  private async write(name: string, text: string): Promise<void> {
    const file = await open(join(this.folder, name), 'w', 0o600);
    try {
      await file.writeFile(text);
      await file.sync();
    } finally {
      await file.close();
    }
  }

  private async place(name: string): Promise<void> {
    const path = join(this.folder, name);
    // A link keeps the old version, so that there is a complete file at any moment.
    if (existsSync(path)) {
      await rm(previous(path), { force: true });
      await link(path, previous(path));
    }
    await rename(join(this.folder, next(name)), path);
  }

  /** Finishes an interrupted replacement. The list only exists when all new versions were completely written. */
  private finish(): void {
    const list = join(this.folder, LIST_FILE);
    if (!existsSync(list)) return;
    for (const [name, wanted] of Object.entries(readList(list))) {
      const path = join(this.folder, next(name));
      if (existsSync(path) && digest(readFileSync(path, 'utf8')) === wanted) {
        renameSync(path, join(this.folder, name));
      }
    }
    rmSync(list);
  }
}

const next = (name: string) => `${name}.next`;

const digest = (text: string) => createHash('sha256').update(text).digest('hex');

function readList(path: string): Record<string, string> {
  try {
    return JSON.parse(readFileSync(path, 'utf8'));
  } catch {
    return {};
  }
}

/**
 * Replaces a file, and tries again while another program has it open. On Windows a virus scanner or a backup prevents
 * the replacement for a moment.
 */
async function whenFree(place: () => Promise<void>): Promise<void> {
  for (let tries = 1; ; tries++) {
    try {
      return await place();
    } catch (error) {
      const { code } = error as NodeJS.ErrnoException;
      if (tries === MAX_TRIES || (code !== 'EPERM' && code !== 'EBUSY')) throw error;
      await setTimeout(TRY_DELAY);
    }
  }
}

/** Writes a folder's changed file names to the disk, where the system supports it. */
async function syncFolder(folder: string): Promise<void> {
  const handle = await open(folder, 'r').catch(() => undefined);
  await handle?.sync().catch(() => undefined);
  await handle?.close();
}

import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, renameSync, rmSync } from 'node:fs';
import { link, open, rename, rm } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { clock } from '#runtime/Clock';
import { previous, readSaved } from './readSaved';

type Log = (line: string) => void;

/** Changes that come close together are written once, in milliseconds. */
const DELAY = 200;
/** What could not be written is tried again so much later. */
const RETRY = 1000;
/** So many files are open at once, at most: the system allows only some thousand. */
const MOST_OPEN = 32;
/** Names the files that belong together while they take their places, with what they hold. */
const LIST = 'saving.json';

/** A value that is kept on the disk. */
export interface SavedFile {
  /** The value may have changed, or is about to. */
  touch(): void;
  /** It has changed. Fulfilled once the disk holds it, whatever becomes of the other files. */
  save(): Promise<void>;
  /** The value is no longer kept. Fulfilled once its file is gone. */
  remove(): Promise<void>;
}

interface Entry {
  readonly name: string;
  readonly value: unknown;
  /** What the disk holds. */
  written: string;
}

interface Change {
  readonly entry: Entry;
  readonly text: string;
}

/**
 * Values kept as JSON, each in a file of its own, below one folder. Whenever the process ends, all files together hold
 * one moment: new texts are written beside the old ones, then a list of them, and only then they take their places. The
 * next start finishes what a kill has cut short. A file that can't be written is left out, and tried again.
 */
export class SavedFiles {
  private readonly touched = new Set<Entry>();
  private timer = 0;
  private lastSave: Promise<void> = Promise.resolve();
  /** What the last save could not write. */
  private failed = new Set<Entry>();
  private isClosed = false;

  constructor(
    readonly folder: string,
    readonly log: Log,
  ) {
    mkdirSync(folder, { recursive: true, mode: 0o700 });
    this.finish();
  }

  /** What the file holds, if it holds something sound. */
  read<T>(name: string, isSound: (value: unknown) => value is T): T | undefined {
    return readSaved(join(this.folder, name), this.log, isSound);
  }

  /** Keeps a value under a name such as "accounts/anna.json". `isSaved`: the file holds it already. */
  keep(name: string, value: unknown, isSaved: boolean): SavedFile {
    mkdirSync(dirname(join(this.folder, name)), { recursive: true, mode: 0o700 });
    const entry = { name, value, written: isSaved ? JSON.stringify(value) : '' };
    return {
      touch: () => this.touch(entry),
      save: async () => {
        if (this.isClosed) throw new Error(`Too late to save ${name}`);
        this.touched.add(entry);
        await this.flush().catch(() => this.flushIn(RETRY));
        if (this.failed.has(entry)) throw new Error(`Cannot save ${name}`);
      },
      remove: () => this.remove(entry),
    };
  }

  /** Fulfilled once all that was touched is on the disk as it is now. */
  flush(): Promise<void> {
    clock.cancel(this.timer);
    this.timer = 0;
    const save = this.lastSave.then(() => this.save());
    this.lastSave = save.catch(() => undefined);
    return save;
  }

  /** Saves all that was touched. Nothing is written afterwards: the folder may belong to another server then. */
  async close(): Promise<void> {
    try {
      await this.flush();
    } finally {
      this.isClosed = true;
      clock.cancel(this.timer);
    }
  }

  /** Saves that are under way may still write the file, so it is deleted after them. */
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
    this.flushIn(DELAY);
  }

  private flushIn(ms: number): void {
    if (this.isClosed) return;
    this.timer ||= clock.after(ms, () => {
      this.flush().catch(() => this.flushIn(RETRY));
    });
  }

  /** The texts are made in one go, so they belong to one moment. */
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
    // They are written with the next change, or soon.
    for (const entry of failed) this.touched.add(entry);
    if (failed.size) throw new Error(`${failed.size} files could not be saved`);
  }

  /** Answers those that have got there. */
  private async placeTogether(changes: readonly Change[], failed: Set<Entry>): Promise<readonly Change[]> {
    if (!changes.length) return changes;
    if (changes.length > 1) {
      const list = Object.fromEntries(changes.map(({ entry, text }) => [entry.name, digest(text)]));
      try {
        await this.write(LIST, JSON.stringify(list));
      } catch (error) {
        for (const { entry } of changes) this.fail(entry, error, failed);
        return [];
      }
    }
    const placed = await this.each(changes, failed, ({ entry }) => this.place(entry.name));
    const folders = new Set(placed.map(({ entry }) => dirname(join(this.folder, entry.name))));
    await Promise.all([...folders].map(syncFolder));
    // While one is missing, the next start has to know of it.
    if (placed.length === changes.length) await rm(join(this.folder, LIST), { force: true });
    return placed;
  }

  /** Does it for all, some at a time. Answers those that went well. */
  private async each(
    changes: readonly Change[],
    failed: Set<Entry>,
    act: (change: Change) => Promise<void>,
  ): Promise<readonly Change[]> {
    const left = changes.values();
    const work = async () => {
      for (const change of left) await act(change).catch((error) => this.fail(change.entry, error, failed));
    };
    await Promise.all(Array.from({ length: MOST_OPEN }, work));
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
    // A second name for the old state, so that there is no moment without one.
    if (existsSync(path)) {
      await rm(previous(path), { force: true });
      await link(path, previous(path));
    }
    await rename(join(this.folder, next(name)), path);
  }

  /** Once the list stands, all its files were written whole. Without it none has taken its place. */
  private finish(): void {
    const list = join(this.folder, LIST);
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

/** Brings new names to the disk too, where the system can do that. */
async function syncFolder(folder: string): Promise<void> {
  const handle = await open(folder, 'r').catch(() => undefined);
  await handle?.sync().catch(() => undefined);
  await handle?.close();
}

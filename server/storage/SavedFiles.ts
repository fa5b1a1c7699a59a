import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, renameSync, rmSync } from 'node:fs';
import { link, open, rename, rm } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { clock } from '#runtime/Clock';
import { previous, readSaved } from './readSaved';

type Log = (line: string) => void;

/** Changes that come close together are written once, in milliseconds. */
const DELAY = 200;
/** Names the files that belong together while they take their places, with what they hold. */
const LIST = 'saving.json';

/** A value that is kept on the disk. */
export interface SavedFile {
  /** The value may have changed, or is about to. */
  touch(): void;
}

interface Entry {
  readonly name: string;
  readonly value: unknown;
  /** What the disk holds. */
  written: string;
}

/**
 * Values kept as JSON, each in a file of its own, below one folder. Whenever the process ends, all files together hold
 * one moment: new texts are written beside the old ones, then a list of them, and only then they take their places. The
 * next start finishes what a kill has cut short.
 */
export class SavedFiles {
  private readonly touched = new Set<Entry>();
  private timer = 0;
  private lastSave: Promise<void> = Promise.resolve();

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
    return { touch: () => this.touch(entry) };
  }

  /** Fulfilled once all that was touched is on the disk as it is now. */
  flush(): Promise<void> {
    clock.cancel(this.timer);
    this.timer = 0;
    const save = this.lastSave.then(() => this.save());
    this.lastSave = save.catch(() => undefined);
    return save;
  }

  private touch(entry: Entry): void {
    this.touched.add(entry);
    this.timer ||= clock.after(DELAY, () => {
      this.flush().catch((error) => this.log(`Cannot save: ${error}`));
    });
  }

  /** The texts are made in one go, so they belong to one moment. */
  private async save(): Promise<void> {
    const touched = [...this.touched];
    this.touched.clear();
    const changes = touched
      .map((entry) => ({ entry, text: JSON.stringify(entry.value) }))
      .filter(({ entry, text }) => text !== entry.written);
    if (!changes.length) return;
    try {
      await Promise.all(changes.map(({ entry, text }) => this.write(next(entry.name), text)));
      const list = Object.fromEntries(changes.map(({ entry, text }) => [entry.name, digest(text)]));
      if (changes.length > 1) await this.write(LIST, JSON.stringify(list));
      await Promise.all(changes.map(({ entry }) => this.place(entry.name)));
      const folders = new Set(changes.map(({ entry }) => dirname(join(this.folder, entry.name))));
      await Promise.all([...folders].map(syncFolder));
      if (changes.length > 1) await rm(join(this.folder, LIST), { force: true });
    } catch (error) {
      // They are written with the next change.
      for (const { entry } of changes) this.touched.add(entry);
      throw error;
    }
    for (const { entry, text } of changes) entry.written = text;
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

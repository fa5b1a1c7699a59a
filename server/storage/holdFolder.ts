import { linkSync, mkdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { type AddressInfo, connect, createServer, type Server } from 'node:net';
import { join } from 'node:path';

/** File with the process that uses the folder. */
const LOCK = 'server.lock';
const HOST = '127.0.0.1';

interface Holder {
  readonly pid: number;
  /** Local port on which the process listens until it ends. */
  readonly port: number;
}

export class FolderInUse extends Error {
  constructor(
    readonly folder: string,
    readonly pid: number,
  ) {
    super(`Process ${pid} already uses the folder ${folder} (${LOCK})`);
  }
}

/**
 * Locks a folder against other servers until the returned function is called or the process ends. Throws `FolderInUse`
 * if another one has locked it. Process ids are reused, so a lock file only counts while its port answers, too.
 */
export async function holdFolder(folder: string): Promise<() => void> {
  mkdirSync(folder, { recursive: true, mode: 0o700 });
  const path = join(folder, LOCK);
  const door = await openDoor();
  const { port } = door.address() as AddressInfo;
  const lockText = JSON.stringify({ pid: process.pid, port } satisfies Holder);
  const draft = `${path}.${port}`;
  try {
    writeFileSync(draft, lockText, { mode: 0o600 });
    // Unlike writing, linking never replaces a file, and never shows an incomplete one.
    while (!tryLink(draft, path)) {
      const found = read(path);
      const holder = readHolder(found);
      if (holder && (await isRunning(holder))) throw new FolderInUse(folder, holder.pid);
      if (found !== undefined) removeStale(path, found, `${draft}.stale`);
    }
  } catch (error) {
    door.close();
    throw error;
  } finally {
    rmSync(draft, { force: true });
  }
  return () => {
    if (read(path) === lockText) rmSync(path, { force: true });
    door.close();
  };
}

/** Listens on a free port, without keeping the process from ending. */
function openDoor(): Promise<Server> {
  const door = createServer((socket) => socket.destroy()).unref();
  return new Promise((resolve, reject) => {
    door.once('error', reject).listen(0, HOST, () => resolve(door));
  });
}

function tryLink(from: string, to: string): boolean {
  try {
    linkSync(from, to);
    return true;
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code === 'EEXIST') return false;
    throw error;
  }
}

/**
 * Deletes a lock file that held `text`. Another server may have taken the folder over since then, so the file is moved
 * to `aside` first, and put back if it is another one.
 */
function removeStale(path: string, text: string, aside: string): void {
  unlessMissing(() => renameSync(path, aside));
  const moved = read(aside);
  if (moved !== undefined && moved !== text) tryLink(aside, path);
  rmSync(aside, { force: true });
}

const read = (path: string): string | undefined => unlessMissing(() => readFileSync(path, 'utf8'));

/** Returns the result of `act`, or undefined if its file doesn't exist. */
function unlessMissing<T>(act: () => T): T | undefined {
  try {
    return act();
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code === 'ENOENT') return undefined;
    throw error;
  }
}

/** Parses a lock file. Undefined if it is damaged, for instance by a power cut. */
function readHolder(text = ''): Holder | undefined {
  try {
    const { pid, port } = JSON.parse(text);
    return Number.isInteger(pid) && pid > 0 && port > 0 && port < 65536 ? { pid, port } : undefined;
  } catch {
    return undefined;
  }
}

async function isRunning({ pid, port }: Holder): Promise<boolean> {
  try {
    process.kill(pid, 0);
  } catch (error) {
    // EPERM: the process runs, but belongs to another user.
    if ((error as NodeJS.ErrnoException).code !== 'EPERM') return false;
  }
  return new Promise((resolve) => {
    const line = connect(port, HOST, () => {
      line.destroy();
      resolve(true);
    });
    line.once('error', () => resolve(false));
  });
}

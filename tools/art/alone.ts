import { mkdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { setTimeout } from 'node:timers/promises';

const lock = join(import.meta.dirname, '../../build/art.lock');

/** Milliseconds after which a lock is ignored, as another program may have its process id by now. Baking takes seconds. */
const MAX_AGE = 300_000;

/** Whether the process that holds the lock has ended without releasing it. */
function isLockStale(): boolean {
  let holder = 0;
  try {
    if (Date.now() - statSync(lock).mtimeMs > MAX_AGE) return true;
    holder = Number(readFileSync(lock, 'utf8'));
    return holder > 0 && !process.kill(holder, 0);
  } catch {
    return holder > 0;
  }
}

/** Runs `work` while no other process of this checkout works on the baked art, which they share. */
export async function alone<T>(work: () => T | Promise<T>): Promise<T> {
  mkdirSync(dirname(lock), { recursive: true });
  for (;;) {
    try {
      writeFileSync(lock, String(process.pid), { flag: 'wx' });
      break;
    } catch {
      if (isLockStale()) rmSync(lock, { force: true });
      await setTimeout(50);
    }
  }
  try {
    return await work();
  } finally {
    rmSync(lock, { force: true });
  }
}

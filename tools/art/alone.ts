import { mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { setTimeout } from 'node:timers/promises';

const lock = join(import.meta.dirname, '../../build/art.lock');

/** Whether whoever holds the lock was ended in the middle. */
function isLockStale(): boolean {
  let holder = 0;
  try {
    holder = Number(readFileSync(lock, 'utf8'));
    return holder > 0 && !process.kill(holder, 0);
  } catch {
    return holder > 0;
  }
}

/** Baked art is shared by all that run in this checkout: while one of them works on it, the others wait. */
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

import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { expect, it, vi } from 'vitest';

const folder = join(import.meta.dirname, '../../../src/module');
const stores = readdirSync(folder, { recursive: true, encoding: 'utf8' }).filter((path) =>
  /(Module|Mgr|index)\.ts$/.test(path),
);

/** Stores may call each other, but not while their modules load. */
it.each(stores)(
  '%s can be imported first',
  async (path) => {
    vi.resetModules();
    await expect(import(join(folder, path))).resolves.toBeDefined();
  },
  30_000,
);

import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { expect, it, vi } from 'vitest';

const folder = join(import.meta.dirname, '../../../src/module');
const stores = readdirSync(folder, { recursive: true, encoding: 'utf8' }).filter((path) =>
  /(Module|Mgr|index)\.ts$/.test(path),
);

/** Stores may need each other, but none may need another while it loads. */
it.each(stores)(
  '%s loads before all others',
  async (path) => {
    vi.resetModules();
    await expect(import(join(folder, path))).resolves.toBeDefined();
  },
  30_000,
);

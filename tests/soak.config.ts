import { defineConfig } from 'vitest/config';

/** Configuration of the long tests. `npm test` runs shorter versions of them. */
export default defineConfig({
  test: {
    include: ['tests/**/*.soak.ts'],
    globalSetup: ['tests/browser/site.ts'],
    setupFiles: ['tests/unit/setup.ts'],
    testTimeout: 30 * 60_000,
    hookTimeout: 120_000,
    maxWorkers: 3,
  },
});

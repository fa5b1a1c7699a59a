import { defineConfig } from 'vitest/config';

/** The long runs, of which `npm test` plays a short piece. */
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

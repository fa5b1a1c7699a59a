import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    include: ['tests/browser/**/*.test.ts'],
    globalSetup: ['tests/browser/site.ts'],
    testTimeout: 60_000,
    hookTimeout: 60_000,
    // The browser draws without a graphics card: a few pages at once fill the machine.
    maxWorkers: 3,
  },
});

import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    include: ['tests/unit/**/*.test.ts'],
    setupFiles: ['tests/unit/setup.ts'],
    environment: 'node',
    // A busy machine keeps these.
    testTimeout: 60_000,
    hookTimeout: 60_000,
  },
});

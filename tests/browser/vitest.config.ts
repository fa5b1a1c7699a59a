import { defineConfig } from 'vitest/config';
import { LongestFirst } from './LongestFirst.ts';

// The timeouts are long enough for a busy machine.
export default defineConfig({
  test: {
    include: ['tests/browser/**/*.test.ts'],
    globalSetup: ['tests/browser/site.ts'],
    setupFiles: ['tests/browser/noon.ts'],
    testTimeout: 300_000,
    hookTimeout: 120_000,
    maxConcurrency: 3,
    expect: { poll: { timeout: 30_000 } },
    // A page takes one to two cores. With more workers, tests would run into their timeouts.
    maxWorkers: 6,
    sequence: { sequencer: LongestFirst },
  },
});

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
    // Enough to keep eight cores busy. With more workers, tests would run into their timeouts.
    maxWorkers: 8,
    // Keeps the processes from file to file, each in a context of its own.
    pool: 'vmForks',
    environment: './tests/unit/environment.ts',
    sequence: { sequencer: LongestFirst },
  },
});

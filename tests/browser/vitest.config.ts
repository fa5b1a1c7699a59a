import { defineConfig } from 'vitest/config';
import { LongestFirst } from './LongestFirst.ts';

/**
 * Milliseconds that only a test without an end reaches. Each step of a test has a limit of its own, and on a busy machine
 * hundreds of steps may take many minutes.
 */
const ENDLESS = 30 * 60_000;

export default defineConfig({
  test: {
    include: ['tests/browser/**/*.test.ts'],
    globalSetup: ['tests/browser/site.ts'],
    setupFiles: ['tests/browser/noon.ts'],
    testTimeout: ENDLESS,
    hookTimeout: ENDLESS,
    maxConcurrency: 3,
    expect: { poll: { timeout: 30_000 } },
    // Enough to keep eight cores busy, as tests often wait.
    maxWorkers: 12,
    // Keeps the processes from file to file, each in a context of its own.
    pool: 'vmForks',
    environment: './tests/unit/environment.ts',
    sequence: { sequencer: LongestFirst },
  },
});

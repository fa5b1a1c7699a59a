import { defineConfig } from 'vitest/config';
import { LongestFirst } from './LongestFirst.ts';

// The timeouts are long enough for a busy machine.
const common = {
  globalSetup: ['tests/browser/site.ts'],
  testTimeout: 300_000,
  hookTimeout: 120_000,
  maxConcurrency: 3,
  expect: { poll: { timeout: 30_000 } },
};

export default defineConfig({
  test: {
    // A page takes one to two cores. With more workers, tests would run into their timeouts.
    maxWorkers: 6,
    sequence: { sequencer: LongestFirst },
    projects: [
      // Runs before all others, which would falsify its measurements.
      {
        test: {
          ...common,
          name: 'speed',
          include: ['tests/browser/speed.test.ts'],
          sequence: { groupOrder: 0 },
        },
      },
      {
        test: {
          ...common,
          name: 'play',
          include: ['tests/browser/**/*.test.ts'],
          exclude: ['tests/browser/speed.test.ts'],
          sequence: { groupOrder: 1 },
        },
      },
    ],
  },
});

import { defineConfig } from 'vitest/config';
import { LongestFirst } from './LongestFirst.ts';

// A busy machine keeps these.
const common = {
  globalSetup: ['tests/browser/site.ts'],
  testTimeout: 300_000,
  hookTimeout: 120_000,
  maxConcurrency: 3,
  expect: { poll: { timeout: 30_000 } },
};

export default defineConfig({
  test: {
    // The browser draws without a graphics card: a few pages at once fill the machine.
    maxWorkers: 5,
    sequence: { sequencer: LongestFirst },
    projects: [
      // What is timed has the machine for itself.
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

import { defineConfig } from 'vitest/config';

const players = ['newcomer', 'regular', 'veteran', 'owner', 'guest', 'warrior'] as const;

declare module 'vitest' {
  export interface ProvidedContext {
    /** The player of a long test in `tests/soak/players`. */
    player: (typeof players)[number];
  }
}

const settings = {
  setupFiles: ['tests/unit/setup.ts'],
  testTimeout: 30 * 60_000,
  hookTimeout: 30 * 60_000,
};

/**
 * Configuration of the long tests. `npm test` runs shorter versions of them. Each player plays those in `players` in a
 * process of their own: `npm run soak -- wander --project guest`.
 */
export default defineConfig({
  test: {
    maxWorkers: 3,
    projects: [
      {
        test: {
          ...settings,
          name: 'game',
          include: ['tests/**/*.soak.ts'],
          exclude: ['tests/soak/players/**'],
          globalSetup: ['tests/browser/site.ts'],
        },
      },
      ...players.map((player) => ({
        test: { ...settings, name: player, include: ['tests/soak/players/*.soak.ts'], provide: { player } },
      })),
    ],
  },
});

import { join } from 'node:path';
import { defineConfig } from 'vitest/config';

const packages = join(import.meta.dirname, 'node_modules');
/** Each test file loads these anew: as one file they come in a fifth of the time that their hundreds of files take. */
const inOneFile = {
  'pixi.js': 'pixi.js/dist/pixi.mjs',
  '@esotericsoftware/spine-pixi-v8': '@esotericsoftware/spine-pixi-v8/dist/esm/spine-pixi-v8.mjs',
};

export default defineConfig({
  test: {
    include: ['tests/unit/**/*.test.ts'],
    setupFiles: ['tests/unit/setup.ts'],
    environment: 'node',
    // What is logged as a file ends would find nobody who listens, and fail the run.
    disableConsoleIntercept: true,
    // Processes spend a tenth of their time on talking to the main one.
    pool: 'threads',
    alias: Object.entries(inOneFile).map(([name, file]) => ({
      find: new RegExp(`^${name}$`),
      replacement: join(packages, file),
    })),
    // So that it draws with the same library as everybody else.
    server: { deps: { inline: [/spine-pixi-v8/] } },
    // A busy machine keeps these.
    testTimeout: 60_000,
    hookTimeout: 60_000,
  },
});

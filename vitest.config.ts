import { availableParallelism } from 'node:os';
import { join } from 'node:path';
import { defineConfig, type Plugin } from 'vitest/config';

const packages = join(import.meta.dirname, 'node_modules');
/**
 * Libraries in a single file each. Every test file loads them anew, which takes five times as long from hundreds of
 * files.
 */
const singleFiles = {
  'pixi.js': 'pixi.js/dist/pixi.mjs',
  '@esotericsoftware/spine-pixi-v8': '@esotericsoftware/spine-pixi-v8/dist/esm/spine-pixi-v8.mjs',
};

/**
 * A single worker would run all test files in the same context, where each finds what the others have left. So it starts a
 * process for each of them.
 */
const separateFiles: Plugin = {
  name: 'separate-files',
  configureVitest({ project: { config } }) {
    // The default on this machine: one core is left for the main process.
    const workers = config.maxWorkers ?? availableParallelism() - 1;
    if (workers <= 1) config.isolate = true;
  },
};

export default defineConfig({
  plugins: [separateFiles],
  test: {
    include: ['tests/unit/**/*.test.ts'],
    setupFiles: ['tests/unit/setup.ts'],
    environment: './tests/unit/environment.ts',
    // Logs that are written while a test file ends would otherwise fail the run.
    disableConsoleIntercept: true,
    // Keeps the processes from file to file, each in a context of its own. New ones would take longer, and in
    // threads, tests couldn't change the time zone.
    pool: 'vmForks',
    // Memory after which a process is replaced, as the contexts of past files stay in it. By default that is a share of the
    // machine's memory, which can be more than Node's own limit: on few cores, the processes crashed after 190 files.
    vmMemoryLimit: '2GB',
    alias: Object.entries(singleFiles).map(([name, file]) => ({
      find: new RegExp(`^${name}$`),
      replacement: join(packages, file),
    })),
    // Inlined, so it uses the same copy of the drawing library as everything else.
    server: { deps: { inline: [/spine-pixi-v8/] } },
    // Milliseconds that only a test without an end reaches. The longest compute for ten seconds, and for more than a minute
    // on a busy machine.
    testTimeout: 300_000,
    hookTimeout: 300_000,
  },
});

/** Checks that don't run the game: `npm run check`, and the first part of `npm test`. */
import { realpathSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { installPackages, run } from './install.mjs';

const checks = [
  ['types', 'node_modules/typescript/bin/tsc', '--noEmit'],
  [
    'functions that older browsers lack',
    'node_modules/typescript/bin/tsc',
    '--noEmit',
    '-p',
    'tsconfig.browsers.json',
  ],
  [
    'style',
    'node_modules/@biomejs/biome/bin/biome',
    'check',
    '--diagnostic-level=warn',
    '--error-on-warnings',
    '.',
  ],
  ['import directions', 'tools/check/imports.ts'],
  ['English texts', 'tables/texts/missing.ts'],
];

/** Runs one script under a heading. Returns whether it has succeeded. */
export function check(name, script, ...args) {
  console.log(`\n— ${name}`);
  return run(script, args) === 0;
}

/** Runs all checks, even after a failure. Returns whether each has succeeded. */
export function checkAll() {
  // Tests, build and stand-in server read the same settings file. The type check needs it, too.
  run('tools/settings/make.ts');
  return checks.map((each) => check(...each));
}

// On Windows the command line's path may lead through a link, which the URL doesn't contain.
if (realpathSync(process.argv[1]) === fileURLToPath(import.meta.url)) {
  installPackages();
  process.exit(checkAll().every(Boolean) ? 0 : 1);
}

/** What can be said without running the game: `npm run check`, and the first part of `npm test`. */
import { fileURLToPath } from 'node:url';
import { installPackages, run } from './install.mjs';

const checks = [
  ['types', ['tsc', '--noEmit']],
  ['style', ['biome', 'check', '--diagnostic-level=warn', '--error-on-warnings', '.']],
  ['import directions', ['tsx', 'tools/check/imports.ts']],
  ['English texts', ['tsx', 'tables/texts/missing.ts']],
];

/** Runs one command under a heading, and answers whether it has succeeded. */
export function check(name, args) {
  console.log(`\n— ${name}`);
  return run('npx', args) === 0;
}

/** Runs all of them, also after a failure. Answers each one's success. */
export function checkAll() {
  // Tests, build and stand-in server read one settings file, which the types need, too.
  run('npx', ['tsx', 'tools/settings/make.ts']);
  return checks.map(([name, args]) => check(name, args));
}

if (process.argv[1] === fileURLToPath(import.meta.url)) {
  installPackages();
  process.exit(checkAll().every(Boolean) ? 0 : 1);
}

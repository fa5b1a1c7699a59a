/** Every check there is, in the order of their speed. All of them run, so that one run tells everything. */
import { existsSync, mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { installBrowser, installPackages, root, run } from './install.mjs';

// First of all, so that no earlier run speaks for one that ends early.
const reports = join(root, 'build/reports');
rmSync(reports, { recursive: true, force: true });
mkdirSync(reports, { recursive: true });
installPackages();
installBrowser();

let passed = 0;
let failed = 0;

function check(name, command, args) {
  console.log(`\n— ${name}`);
  const code = run(command, args);
  if (code) failed++;
  else passed++;
  return code === 0;
}

function tests(name, config) {
  console.log(`\n— ${name}`);
  const file = join(reports, `${config.replace(/\W/g, '-')}.json`);
  const output = ['--reporter=default', '--reporter=json', `--outputFile.json=${file}`];
  const code = run('npx', ['vitest', 'run', '--config', config, ...output]);
  const report = existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')) : undefined;
  passed += report?.numPassedTests ?? 0;
  failed += report?.numFailedTests ?? 0;
  // A file that doesn't even load has no failed test.
  if (code && !report?.numFailedTests) failed++;
}

// The tests build the site and play against the stand-in server: both read one settings file.
run('npx', ['tsx', 'tools/settings/make.ts']);
check('types', 'npx', ['tsc', '--noEmit']);
check('style', 'npx', ['biome', 'check', '--diagnostic-level=warn', '--error-on-warnings', '.']);
check('import directions', 'npx', ['tsx', 'tools/check/imports.ts']);
check('English texts', 'npx', ['tsx', 'tables/texts/missing.ts']);
tests('unit tests', 'vitest.config.ts');
if (check('site', 'npx', ['tsx', 'tools/build/site.ts']))
  tests('browser tests', 'tests/browser/vitest.config.ts');

const line = `${passed} passed, ${failed} failed`;
writeFileSync(join(reports, 'summary.txt'), `${line}\n`);
console.log(`\nAll checks: ${line}. Pictures of the screens: tests/browser/pictures/`);
process.exit(failed ? 1 : 0);

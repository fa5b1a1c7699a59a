/** Runs all checks, the fastest first. A failure doesn't stop the others. */
import { existsSync, mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { check, checkAll } from './check.mjs';
import { installBrowser, installPackages, root, run } from './install.mjs';

// Deleted first, so a run that ends early leaves no old reports.
const reports = join(root, 'build/reports');
rmSync(reports, { recursive: true, force: true });
mkdirSync(reports, { recursive: true });
installPackages();
installBrowser();

let passed = 0;
let failed = 0;

function count(isPassed) {
  if (isPassed) passed++;
  else failed++;
  return isPassed;
}

function tests(name, config, options) {
  console.log(`\n— ${name}`);
  const file = join(reports, `${config.replace(/\W/g, '-')}.json`);
  const output = ['--reporter=default', '--reporter=json', `--outputFile.json=${file}`];
  const code = run('node_modules/vitest/vitest.mjs', ['run', '--config', config, ...output], options);
  const report = existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')) : undefined;
  passed += report?.numPassedTests ?? 0;
  failed += report?.numFailedTests ?? 0;
  // Test files that fail to load report no failed test.
  if (code && !report?.numFailedTests) failed++;
}

for (const isPassed of checkAll()) count(isPassed);
tests('unit tests', 'vitest.config.ts');
// CI names a newer Node for the browser tests, so that each of its runs tests two versions.
const { NEWER_NODE: node } = process.env;
if (count(check('site', 'tools/build/site.ts')))
  tests('browser tests', 'tests/browser/vitest.config.ts', { node });

const line = `${passed} passed, ${failed} failed`;
writeFileSync(join(reports, 'summary.txt'), `${line}\n`);
console.log(`\nAll checks: ${line}. Pictures of the screens: tests/browser/pictures/`);
process.exit(failed ? 1 : 0);

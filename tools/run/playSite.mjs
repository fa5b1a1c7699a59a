/** Builds a separate site for each run, so several can run at once, and runs browser tests on it. */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { installBrowser, installPackages, run, runOrExit } from './install.mjs';

/** Runs the tests of a configuration, or only those that the command line names. Ends the process. */
export function playSite(config) {
  installPackages();
  installBrowser();
  const site = mkdtempSync(join(tmpdir(), 'site-'));
  process.on('exit', () => rmSync(site, { recursive: true, force: true }));
  runOrExit('tools/build/site.ts', [site]);
  const env = { ...process.env, SITE: site };
  process.exit(
    run('node_modules/vitest/vitest.mjs', ['run', '--config', config, ...process.argv.slice(2)], { env }),
  );
}

/** Builds a site of the run's own, so that several can run at once, and plays the browser tests against it. */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { installBrowser, installPackages, must, run } from './install.mjs';

/** Runs the tests of a configuration, of which the command line may choose some. Ends the process. */
export function playSite(config) {
  installPackages();
  installBrowser();
  const site = mkdtempSync(join(tmpdir(), 'site-'));
  process.on('exit', () => rmSync(site, { recursive: true, force: true }));
  must('npx', ['tsx', 'tools/build/site.ts', site]);
  const env = { ...process.env, SITE: site };
  process.exit(run('npx', ['vitest', 'run', '--config', config, ...process.argv.slice(2)], { env }));
}

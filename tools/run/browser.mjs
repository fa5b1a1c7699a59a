/** The browser tests alone, against a site of their own: `npm run browser -- screens -t ItemDetailView`. */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { installBrowser, installPackages, must, run } from './install.mjs';

installPackages();
installBrowser();
const site = mkdtempSync(join(tmpdir(), 'site-'));
process.on('exit', () => rmSync(site, { recursive: true, force: true }));
must('npx', ['tsx', 'tools/build/site.ts', site]);
const env = { ...process.env, SITE: site };
const config = 'tests/browser/vitest.config.ts';
process.exit(run('npx', ['vitest', 'run', '--config', config, ...process.argv.slice(2)], { env }));

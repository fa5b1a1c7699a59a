/**
 * Compares the client with the libraries that it is built on, in a real browser. `--json` prints the results as JSON.
 */
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join } from 'node:path';
import { chromium } from 'playwright-core';
import { build } from 'vite';
import { StaticFiles } from '#server/staticFiles';
import { browserOptions } from '#tests/browser/browserOptions';
import { bakeArt } from '../art/bake';
import { buildSite } from '../build/site';
import type { Ratio } from './compare';
import { benchCrowd } from './crowd';
import { benchFights } from './fights';
import { benchHeroes } from './heroes';
import { benchLongRun } from './longRun';
import { benchRequests } from './requests';
import { benchWayIn } from './wayIn';

const root = join(import.meta.dirname, '../..');
const out = join(root, 'build/bench');
/** Timeout for the results, in milliseconds. It is long enough for a busy machine. */
const RESULTS_TIMEOUT = 300_000;

async function inBrowser(): Promise<Ratio[]> {
  await bakeArt();
  await build({
    root: join(root, 'tools/bench/page'),
    base: './',
    configFile: false,
    publicDir: join(root, 'build/assets'),
    logLevel: 'warn',
    build: {
      outDir: out,
      emptyOutDir: true,
      target: 'es2022',
      rolldownOptions: { output: { keepNames: true } },
    },
  });
  const files = new StaticFiles(out);
  const server = createServer((request, response) => {
    files.serve(request, response).then((found) => found || response.writeHead(404).end());
  });
  await new Promise<void>((done) => server.listen(0, '127.0.0.1', done));
  const browser = await chromium.launch(browserOptions());
  try {
    const page = await browser.newPage({ viewport: { width: 1440, height: 1280 } });
    page.on('pageerror', (error) => {
      console.error(error);
      page.close();
    });
    await page.goto(`http://127.0.0.1:${(server.address() as AddressInfo).port}/`);
    await page.waitForFunction('globalThis.results', null, { timeout: RESULTS_TIMEOUT });
    const results = (await page.evaluate('results')) as Ratio[] | string;
    if (typeof results === 'string') throw new Error(results);
    await page.close();
    const site = join(root, 'build/bench-game');
    await buildSite(site);
    return [
      ...results,
      ...(await benchWayIn(browser, site)),
      ...(await benchHeroes(browser, site)),
      ...(await benchLongRun(browser)),
    ];
  } finally {
    await browser.close();
    server.close();
  }
}

// The requests are measured first, while the process is small.
const results = [await benchRequests(), await benchCrowd(), benchFights(), ...(await inBrowser())];
if (process.argv.includes('--json')) console.log(JSON.stringify(results, null, 2));
else
  for (const { name, ours, theirs, ratio, limit } of results) {
    const excess = ratio > limit ? `, MORE THAN ${limit}` : '';
    console.log(`${ratio.toFixed(2)}  ${name}: ${ours.toPrecision(3)} to ${theirs.toPrecision(3)}${excess}`);
  }

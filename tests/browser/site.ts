import { mkdtemp, rm } from 'node:fs/promises';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium } from 'playwright-core';
import type { TestProject } from 'vitest/node';
import { StaticFiles } from '#server/staticFiles';
import { browserOptions } from './browserOptions';

declare module 'vitest' {
  export interface ProvidedContext {
    /** Address of the built site. */
    site: string;
    /** Address that answers with the folder of a site for developers, once it is built. */
    devSite: string;
    /** Addresses at which the shared browsers accept connections. */
    browsers: string[];
  }
}

/** Folder of the built site. */
export const builtSite = process.env.SITE ?? join(import.meta.dirname, '../../dist');

/** Number of browsers. Each draws all its pages in one process, so a single browser couldn't use all cores. */
const BROWSERS = 4;

const DEV_SITE = '/dev-site';

async function makeDevSite(folder: string): Promise<void> {
  // Imported here, as most runs don't need it.
  const { makeSite } = await import('../../tools/run/devSite');
  await makeSite(folder);
}

/** Serves the built site and starts the browsers that all tests share. */
export default async function setup(project: TestProject): Promise<() => Promise<void>> {
  const files = new StaticFiles(builtSite);
  const devFolder = await mkdtemp(join(tmpdir(), 'dev-site-'));
  let devSite: Promise<void> | undefined;
  const server = createServer(async (request, response) => {
    if (request.url === DEV_SITE) {
      devSite ??= makeDevSite(devFolder);
      devSite.then(
        () => response.end(devFolder),
        (error) => response.writeHead(500).end(String(error)),
      );
      return;
    }
    if (await files.serve(request, response)) return;
    response.writeHead(404).end();
  });
  await new Promise<void>((done) => server.listen(0, '127.0.0.1', done));
  const options = browserOptions();
  // Faster for pages that hardly ever draw, as those of most tests.
  options.args.push('--disable-gpu-compositing');
  const launch = () => chromium.launchServer(options);
  const browsers = await Promise.all(Array.from({ length: BROWSERS }, launch));
  const site = `http://127.0.0.1:${(server.address() as AddressInfo).port}/`;
  project.provide('site', site);
  project.provide('devSite', new URL(DEV_SITE, site).href);
  project.provide(
    'browsers',
    browsers.map((browser) => browser.wsEndpoint()),
  );
  return async () => {
    await Promise.all(browsers.map((browser) => browser.close()));
    server.close();
    await rm(devFolder, { recursive: true, force: true });
  };
}

import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join } from 'node:path';
import { chromium } from 'playwright-core';
import type { TestProject } from 'vitest/node';
import { StaticFiles } from '#server/staticFiles';
import { browserOptions } from './browserOptions';

declare module 'vitest' {
  export interface ProvidedContext {
    /** Address of the built site. */
    site: string;
    /** Addresses at which the shared browsers accept connections. */
    browsers: string[];
  }
}

/** Folder of the built site. */
export const builtSite = process.env.SITE ?? join(import.meta.dirname, '../../dist');

/** Number of browsers. Each draws all its pages in one process, so a single browser couldn't use all cores. */
const BROWSERS = 4;

/** Serves the built site and starts the browsers that all tests share. */
export default async function setup(project: TestProject): Promise<() => Promise<void>> {
  const files = new StaticFiles(builtSite);
  const server = createServer(async (request, response) => {
    if (await files.serve(request, response)) return;
    response.writeHead(404).end();
  });
  await new Promise<void>((done) => server.listen(0, '127.0.0.1', done));
  const options = browserOptions();
  // Faster for pages that hardly ever draw, as those of most tests.
  options.args.push('--disable-gpu-compositing');
  const launch = () => chromium.launchServer(options);
  const browsers = await Promise.all(Array.from({ length: BROWSERS }, launch));
  project.provide('site', `http://127.0.0.1:${(server.address() as AddressInfo).port}/`);
  project.provide(
    'browsers',
    browsers.map((browser) => browser.wsEndpoint()),
  );
  return async () => {
    await Promise.all(browsers.map((browser) => browser.close()));
    server.close();
  };
}

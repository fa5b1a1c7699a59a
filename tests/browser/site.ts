import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join } from 'node:path';
import { chromium } from 'playwright-core';
import type { TestProject } from 'vitest/node';
import { StaticFiles } from '#server/staticFiles';
import { browserOptions } from './findBrowser';

declare module 'vitest' {
  export interface ProvidedContext {
    /** Address of the built site, and where the browser listens. */
    site: string;
    browser: string;
  }
}

/** Where the game has been built. */
export const builtSite = process.env.SITE ?? join(import.meta.dirname, '../../dist');

/** Serves the built site and starts one browser for all tests. */
export default async function setup(project: TestProject): Promise<() => Promise<void>> {
  const files = new StaticFiles(builtSite);
  const server = createServer(async (request, response) => {
    if (await files.serve(request, response)) return;
    response.writeHead(404).end();
  });
  await new Promise<void>((done) => server.listen(0, '127.0.0.1', done));
  const browser = await chromium.launchServer(browserOptions());
  project.provide('site', `http://127.0.0.1:${(server.address() as AddressInfo).port}/`);
  project.provide('browser', browser.wsEndpoint());
  return async () => {
    await browser.close();
    server.close();
  };
}

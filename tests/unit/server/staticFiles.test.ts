import { mkdtemp, rm, utimes, writeFile } from 'node:fs/promises';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, it, onTestFinished } from 'vitest';
import { packFiles, StaticFiles } from '#server/staticFiles';

it('a file that has changed since the site was compressed is served as it is now', async () => {
  const folder = await mkdtemp(join(tmpdir(), 'site-'));
  onTestFinished(() => rm(folder, { recursive: true }));
  const page = join(folder, 'index.html');
  await writeFile(page, 'old');
  await packFiles(folder);

  const server = createServer((request, response) => {
    // A new object for each request, as after a restart.
    void new StaticFiles(folder).serve(request, response);
  }).listen(0);
  onTestFinished(() => void server.close());
  const { port } = server.address() as AddressInfo;
  const read = async () => (await fetch(`http://127.0.0.1:${port}/`)).text();
  expect(await read()).toBe('old');
  await writeFile(page, 'new');
  const later = new Date(Date.now() + 5000);
  await utimes(page, later, later);
  expect(await read()).toBe('new');
});

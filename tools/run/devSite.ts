/** Builds a server's own copy of the game from the current sources: pages, art and tables. */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { existsSync, readdirSync, writeFileSync } from 'node:fs';
import { cp, rm } from 'node:fs/promises';
import { basename, join } from 'node:path';
import { switches } from '#server/channel';
import { loadRoutes } from '#server/socket/loadRoutes';
import type { ServerOptions } from '#server/startServer';
import { gatherFiles } from '../build/gatherFiles';

const root = join(import.meta.dirname, '../..');

/** Runs in a process of its own, so the rest is prepared at the same time. */
async function buildPages(to: string): Promise<void> {
  const builder = spawn(process.execPath, [join(root, 'tools/run/devPages.mjs'), to], { stdio: 'inherit' });
  const [code] = await once(builder, 'exit');
  if (code) throw new Error('The pages cannot be built');
}

/** Writes the tables. If the sample data is broken, the last working tables are used. */
async function makeTables(to: string): Promise<void> {
  const last = join(root, 'build/tables');
  try {
    const { writeTables } = await import('../build/tables');
    writeTables(to);
    if (!existsSync(last)) await cp(to, last, { recursive: true });
  } catch (error) {
    console.error(`Broken: tables: ${(error as Error).message}`);
    await cp(last, to, { recursive: true });
  }
}

async function makeFiles(site: string): Promise<void> {
  const tables = join(site, 'tables');
  await makeTables(tables);
  await gatherFiles(tables, join(site, 'assets'));
}

/** Writes pages, art and tables of the current sources into a new folder. */
export async function makeSite(site: string): Promise<void> {
  await Promise.all([buildPages(site), makeFiles(site)]);
  // Open pages read this file, and reload when it changes.
  writeFileSync(join(site, 'made.txt'), basename(site));
}

/** Options for a server of such a site. Its players see neither splash screen nor agreement nor announcements. */
export function showSite(site: string): Partial<ServerOptions> {
  Object.assign(switches, { UserProtocol: 0, CloseAnnouncement: 0 });
  return { site, agent: { SplashScreenAdvice: false } };
}

/** Options for a server that shows the current sources. */
export async function devSite(data: string): Promise<Partial<ServerOptions>> {
  const site = join(data, 'sites', String(process.pid));
  const reportError = (file: string, error: Error) =>
    console.error(`Broken: server/modules/${file}: ${error.message}`);
  await Promise.all([makeSite(site), loadRoutes(reportError)]);
  return showSite(site);
}

/**
 * Like `devSite`, for a server that replaces a running one: resolves when the old server has ended. `dropOldSites`
 * deletes the sites of earlier servers; call it once the data folder belongs to this server.
 */
export async function nextDevSite(data: string): Promise<Partial<ServerOptions> & { dropOldSites(): void }> {
  const options = await devSite(data);
  if (!process.send) return { ...options, dropOldSites: () => undefined };
  // `watch.mjs` ends this process by disconnecting it. A running server then saves first, as after a signal.
  process.once('disconnect', () => process.emit('SIGTERM') || process.exit());
  process.send('ready');
  await once(process, 'message');
  const sites = join(data, 'sites');
  // Listed now, as the next server may write its site before the old ones are deleted.
  const old = readdirSync(sites).filter((name) => name !== String(process.pid));
  const dropOldSites = () => {
    // On Windows this fails while another program reads one of the files. The next server tries again.
    for (const name of old) rm(join(sites, name), { recursive: true, force: true }).catch(() => undefined);
  };
  return { ...options, dropOldSites };
}

/** A server's own copy of the game as its sources are now: pages, art and tables. */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { cpSync, existsSync, readdirSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { switches } from '#server/channel';
import { loadRoutes } from '#server/game/loadRoutes';
import type { ServerOptions } from '#server/startServer';
import { gatherFiles } from '../build/gatherFiles';

const root = join(import.meta.dirname, '../..');

/** In a process of its own, so that everything else gets ready meanwhile. */
async function buildPages(to: string): Promise<void> {
  const builder = spawn(process.execPath, [join(root, 'tools/run/devPages.mjs'), to], { stdio: 'inherit' });
  const [code] = await once(builder, 'exit');
  if (code) throw new Error('The pages cannot be built');
}

/** While somebody writes on the sample data, the last that was whole serves. */
async function makeTables(to: string): Promise<void> {
  const last = join(root, 'build/tables');
  try {
    const { writeTables } = await import('../build/tables');
    writeTables(to);
    if (!existsSync(last)) cpSync(to, last, { recursive: true });
  } catch (error) {
    console.error(`Broken: tables: ${(error as Error).message}`);
    cpSync(last, to, { recursive: true });
  }
}

async function makeFiles(site: string): Promise<void> {
  const tables = join(site, 'tables');
  await makeTables(tables);
  await gatherFiles(tables, join(site, 'assets'));
}

/** What a server is started with that shows the sources as they are now, and nothing between its players and the game. */
export async function devSite(data: string): Promise<Partial<ServerOptions>> {
  const site = join(data, 'sites', String(process.pid));
  const complain = (file: string, error: Error) =>
    console.error(`Broken: server/modules/${file}: ${error.message}`);
  await Promise.all([buildPages(site), makeFiles(site), loadRoutes(complain)]);
  // Open pages look for it.
  writeFileSync(join(site, 'made.txt'), String(process.pid));
  Object.assign(switches, { UserProtocol: 0, CloseAnnouncement: 0 });
  return { site, agent: { SplashScreenAdvice: false } };
}

/**
 * The same for one that is to follow another: it gets ready while that one still serves. `dropOldSites` deletes what
 * earlier ones have left; call it once the data folder belongs to this server.
 */
export async function nextDevSite(data: string): Promise<Partial<ServerOptions> & { dropOldSites(): void }> {
  const options = await devSite(data);
  if (!process.send) return { ...options, dropOldSites: () => undefined };
  process.once('disconnect', () => process.exit());
  process.send('ready');
  await once(process, 'message');
  const sites = join(data, 'sites');
  // The next one to follow may write its own before these are deleted.
  const old = readdirSync(sites).filter((name) => name !== String(process.pid));
  const dropOldSites = () => {
    for (const name of old) rmSync(join(sites, name), { recursive: true, force: true });
  };
  return { ...options, dropOldSites };
}

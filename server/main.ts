/** Starts the stand-in server. Builds the site first if its sources have changed. */
import { accessSync, constants, mkdirSync, readdirSync, statSync } from 'node:fs';
import { networkInterfaces } from 'node:os';
import { join, resolve } from 'node:path';
import { siteSources } from '../tools/build/siteSources';
import { makeSettings, settingsFile } from '../tools/settings/settings';
import { switches } from './channel';
import { turnedOn } from './game/activities/turnedOn';
import { testCommands } from './game/dev/commands';
import { warPace } from './game/guildWar/times';
import { type Options, readOptions, usage } from './options';
import { Faults } from './socket/Faults';
import { startServer } from './startServer';
import { FolderInUse } from './storage/holdFolder';

const root = join(import.meta.dirname, '..');
const site = join(root, 'dist');
/** The latest modification time of a file or a folder's files, in milliseconds. */
function newest(path: string): number {
  const info = statSync(path, { throwIfNoEntry: false });
  if (!info?.isDirectory()) return info?.mtimeMs ?? 0;
  return Math.max(info.mtimeMs, ...readdirSync(path).map((name) => newest(join(path, name))));
}

function isSiteOld(): boolean {
  // Builds write the pages first and the file lists last, so an interrupted build lacks the latter.
  const marks = ['index.html', 'assets/files.json'].map((name) => newest(join(site, name)));
  const built = Math.min(...marks);
  return [settingsFile, ...siteSources.map((name) => join(root, name))].some((path) => newest(path) > built);
}

/** The game's addresses. A server that listens everywhere has one in each network of this machine. */
function addressesOf(host: string, port: number): string[] {
  const isEverywhere = host === '0.0.0.0' || host === '::';
  const networks = Object.values(networkInterfaces()).flatMap((addresses = []) => addresses);
  const own = networks.filter(({ family }) => family === 'IPv4').map(({ address }) => address);
  return (isEverywhere ? own : [host]).map(
    (name) => `http://${name.includes(':') ? `[${name}]` : name}:${port}/`,
  );
}

/** Ends the process with a message instead of a stack trace. */
function exit(message: string, code = 1): never {
  console.error(message);
  process.exit(code);
}

/** A message for errors that the user can fix. Others are thrown again. */
function explain(error: NodeJS.ErrnoException): string {
  if (error instanceof FolderInUse) {
    return `Process ${error.pid} already serves the players in ${error.folder}. For a second server: --data FOLDER --port NUMBER`;
  }
  if (error.syscall === 'listen') {
    return `Cannot listen on ${host}, port ${port} (${error.code}). Another port: --port NUMBER`;
  }
  // Errors without a path come from a full disk.
  if (error.syscall && (error.path ?? folder).startsWith(folder)) {
    return `Cannot save the players in ${folder} (${error.code}). Another folder: --data FOLDER`;
  }
  throw error;
}

function options(): Options {
  try {
    return readOptions(process.argv.slice(2));
  } catch (error) {
    return exit(`${(error as Error).message}\n${usage}`, 2);
  }
}

const { port, host, address, data, rates, testChannel, language, dev, rich, events, warPhases } = options();
const settings = makeSettings();
const folder = resolve(data);
try {
  // Checked now, as building the game first can take a while.
  mkdirSync(folder, { recursive: true, mode: 0o700 });
  accessSync(folder, constants.W_OK);
} catch (error) {
  exit(explain(error as Error));
}
testCommands.isOpen = dev;
if (events.length) {
  // Imported only here, as the activities take a moment to load.
  const { unknownActivitiesIn } = await import('./game/activities/named');
  const unknown = unknownActivitiesIn(events);
  if (unknown.length) exit(`No activity of this name or code: ${unknown.join(', ')}`, 2);
}
for (const name of events) turnedOn.add(name);
warPace.phase = warPhases;
switches.OpenGM = dev ? 1 : 0;
const devSite = dev ? await (await import('../tools/run/devSite')).nextDevSite(folder) : undefined;
if (!dev && isSiteOld()) {
  console.log('Building the game …');
  const { buildSite } = await import('../tools/build/site');
  await buildSite();
}
const starting = startServer({
  settings,
  port,
  host,
  address,
  site,
  data: folder,
  rich,
  agentCode: testChannel ? 'test' : undefined,
  language,
  faults: new Faults(rates),
  log: console.log,
  ...devSite,
});
const server = await starting.catch((error) => exit(explain(error)));
devSite?.dropOldSites();
const ready = address ? [address.href] : addressesOf(host, server.port);
console.log(`The game is ready: ${ready.join(' ')}`);
if (!testChannel) console.log('It is in Chinese. For English: npm start -- --lang en');

let closing = false;
for (const signal of ['SIGTERM', 'SIGINT'] as const) {
  process.on(signal, async () => {
    if (closing) return;
    closing = true;
    await server
      .close()
      .catch((error) => exit(`Some data could not be saved in ${folder}: ${error.message}`));
    process.exit(0);
  });
}

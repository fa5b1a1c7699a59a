import { createServer, type IncomingMessage } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join } from 'node:path';
import { WebSocketServer } from 'ws';
import type { LanguageType } from '#core/constant/LanguageType';
import type { Settings } from '../tools/settings/settings';
import { Accounts } from './accounts/Accounts';
import { World } from './game/World';
import { Addresses } from './http/Addresses';
import { agentScript } from './http/agentScript';
import { complaintActions } from './http/Complaints';
import { Directory } from './http/Directory';
import { giftCodeActions } from './http/GiftCodes';
import { phoneActions } from './http/Phones';
import { rechargeActions } from './http/Recharge';
import { loadTables } from './loadTables';
import { Connection } from './socket/Connection';
import { Faults } from './socket/Faults';
import { loadRoutes } from './socket/loadRoutes';
import { GAME_PATH, LOGIN_PATH } from './socket/paths';
import { StaticFiles } from './staticFiles';
import { holdFolder } from './storage/holdFolder';
import { SavedFiles } from './storage/SavedFiles';

export interface ServerOptions {
  settings: Settings;
  /** Folder for accounts and clients' reports. */
  data: string;
  /** 0 for any free port. */
  port?: number;
  host?: string;
  /** The address that players open if a proxy or a tunnel leads to the server. */
  address?: URL;
  /** Folder of the built site. */
  site?: string;
  /** Whether each login gives players everything that they lack, for trying the game out. */
  rich?: boolean;
  agentCode?: string;
  /** Initial language of new players. Only the test channel offers others than Chinese. */
  language?: LanguageType;
  /** Replaces values with which the page's host describes itself to the client. */
  agent?: object;
  faults?: Faults;
  /** Source of random numbers from 0 to below 1. */
  random?: () => number;
  log?: (line: string) => void;
}

export interface RunningServer {
  port: number;
  /** The simulated faults, which tests change. */
  faults: Faults;
  /** Resolves when all requests that have arrived by now are answered. */
  answers(): Promise<unknown>;
  /** Closes the server. Resolves when everything is saved. */
  close(): Promise<void>;
}

/** Maximum bytes of a request's frame: a 16-bit length, and the bytes that it counts. */
const MAX_FRAME_SIZE = 0xffff + 2;

/** Maximum bytes of an HTTP request's headers. Clients report errors within the address, so it can be long. */
const MAX_HEADER_SIZE = 64 << 10;

/**
 * Account and directory service, login server, game server and the site, all on one port. No other server can have the
 * same data folder until this one has closed.
 */
export async function startServer(options: ServerOptions): Promise<RunningServer> {
  const release = await holdFolder(options.data);
  try {
    const server = await serve(options);
    return { ...server, close: () => server.close().finally(release) };
  } catch (error) {
    release();
    throw error;
  }
}

async function serve(options: ServerOptions): Promise<RunningServer> {
  const { settings, data, site, language, host = '127.0.0.1' } = options;
  const { random = Math.random, log = () => undefined } = options;
  const addresses = new Addresses(host, options.address, log);
  const faults = options.faults ?? new Faults();
  const routes = await loadRoutes();
  // Needed to read older accounts.
  if (site) loadTables(site, log, language);
  const saved = new SavedFiles(data, log);
  const accounts = new Accounts(saved);
  const world = new World(accounts, settings, random, log);
  world.isRich = options.rich ?? false;
  const directory = new Directory(accounts, settings, faults, addresses, join(data, 'reports'), log, {
    ...rechargeActions(world),
    ...phoneActions(world),
    ...giftCodeActions(world),
    ...complaintActions(join(data, 'reports')),
  });
  const files = site ? new StaticFiles(site) : undefined;

  const http = createServer({ maxHeaderSize: MAX_HEADER_SIZE }, async (request, response) => {
    try {
      if (pathOf(request) === '/agent.js') {
        response.writeHead(200, {
          'Content-Type': 'text/javascript; charset=utf-8',
          'Cache-Control': 'no-store',
        });
        response.end(agentScript(options.agentCode ?? 'standin', { language, ...options.agent }));
      } else if (!(await directory.serve(request, response)) && !(await files?.serve(request, response))) {
        response.writeHead(404).end();
      }
    } catch (error) {
      log(`A request failed: ${(error as Error).stack}`);
      if (!response.headersSent) response.writeHead(500);
      response.end();
    }
  });

  const sockets = new WebSocketServer({ noServer: true, maxPayload: MAX_FRAME_SIZE });
  const connections = new Set<Connection>();
  http.on('upgrade', (request, socket, head) => {
    const path = pathOf(request);
    socket.on('error', () => socket.destroy());
    if (addresses.refuses(request)) {
      socket.end('HTTP/1.1 403 Forbidden\r\nConnection: close\r\n\r\n');
      return;
    }
    if ((path !== LOGIN_PATH && path !== GAME_PATH) || faults.pick('refuse')) {
      socket.end('HTTP/1.1 503 Service Unavailable\r\nConnection: close\r\n\r\n');
      return;
    }
    sockets.handleUpgrade(request, socket, head, (client) => {
      const isLogin = path === LOGIN_PATH;
      const connection = new Connection(client, isLogin, addresses.of(request).host, world, routes, faults);
      connections.add(connection);
      client.on('close', () => connections.delete(connection));
    });
  });

  const save = () => {
    world.close();
    return saved.close();
  };
  const listening = new Promise<void>((resolve, reject) => {
    http.once('error', reject);
    http.listen(options.port ?? 0, host, resolve);
  });
  await listening.catch(async (error) => {
    await save().catch(() => undefined);
    throw error;
  });

  return {
    port: (http.address() as AddressInfo).port,
    faults,
    answers: () => Promise.all([...connections].map(({ lastAnswer }) => lastAnswer)),
    async close() {
      for (const client of sockets.clients) client.terminate();
      const closed = new Promise((resolve) => http.close(resolve));
      http.closeAllConnections();
      await closed;
      await save();
    },
  };
}

function pathOf(request: IncomingMessage): string | undefined {
  return request.url?.split('?')[0];
}

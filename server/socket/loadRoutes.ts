import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { messageClasses } from '#proxy/define/Protocol';
import type { ModuleHandlers } from '../game/handlers';
import { Routes } from './Routes';

const HANDLERS = join(import.meta.dirname, '../modules');
const MESSAGES = join(import.meta.dirname, '../../src/proxy/proto');

let routes: Promise<Routes> | undefined;

type Complain = (file: string, error: Error) => void;

/**
 * Loads all message files and handlers from their folders. With `complain`, handler files that fail to load are
 * reported and skipped, so that the server runs while they are being written.
 */
export function loadRoutes(complain?: Complain): Promise<Routes> {
  routes ??= load(complain);
  return routes;
}

async function load(complain?: Complain): Promise<Routes> {
  const files = await loadAll<object>(MESSAGES, /Proto\.ts$/);
  const modules = await loadAll<{ default: ModuleHandlers }>(HANDLERS, /\.ts$/, complain);
  // Some files contain only enums.
  const withMessages = files.filter((file) => messageClasses(file).length > 0);
  return new Routes(
    withMessages,
    modules.map((module) => module.default),
  );
}

async function loadAll<T>(folder: string, names: RegExp, complain?: Complain): Promise<T[]> {
  const files = readdirSync(folder).filter((file) => names.test(file));
  const loaded = await Promise.all(
    files.map((file) =>
      import(pathToFileURL(join(folder, file)).href).catch((error: Error) => {
        if (!complain) throw error;
        complain(file, error);
      }),
    ),
  );
  return loaded.filter((module) => module) as T[];
}

import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { messageClasses } from '#proxy/define/Protocol';
import type { ModuleHandlers } from './handlers';
import { Routes } from './Routes';

const HANDLERS = join(import.meta.dirname, '../modules');
const MESSAGES = join(import.meta.dirname, '../../src/proxy/proto');

let routes: Promise<Routes> | undefined;

/** Finds the files by themselves, so that a new one only has to be there. */
export function loadRoutes(): Promise<Routes> {
  routes ??= load();
  return routes;
}

async function load(): Promise<Routes> {
  const files = await loadAll<object>(MESSAGES, /Proto\.ts$/);
  const modules = await loadAll<{ default: ModuleHandlers }>(HANDLERS, /\.ts$/);
  // Some files hold nothing but numbers.
  const spoken = files.filter((file) => messageClasses(file).length > 0);
  return new Routes(
    spoken,
    modules.map((module) => module.default),
  );
}

function loadAll<T>(folder: string, names: RegExp): Promise<T[]> {
  const files = readdirSync(folder).filter((file) => names.test(file));
  return Promise.all(files.map((file) => import(join(folder, file)) as Promise<T>));
}

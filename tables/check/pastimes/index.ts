import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import type { Pastime } from '../pastime';

const files = readdirSync(import.meta.dirname)
  .filter((name) => name.endsWith('.ts') && name !== 'index.ts')
  .sort();
const modules: { default: Pastime }[] = await Promise.all(
  files.map((name) => import(pathToFileURL(join(import.meta.dirname, name)).href)),
);

export const pastimes = modules.map((module) => module.default);

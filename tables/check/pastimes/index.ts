import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import type { Pastime } from '../pastime';

const files = readdirSync(import.meta.dirname)
  .filter((name) => name.endsWith('.ts') && name !== 'index.ts')
  .sort();
const modules: { default: Pastime }[] = await Promise.all(
  files.map((name) => import(join(import.meta.dirname, name))),
);

export const pastimes = modules.map((module) => module.default);

import { existsSync, readdirSync } from 'node:fs';
import { join } from 'node:path';
import { interfaceTexts } from './interface';

type Texts = Readonly<Record<string, string>>;

const root = join(import.meta.dirname, '../..');

/** Features and bundles say in a file of their own what their screens say: source text to English. */
const files = ['src/module', 'assets'].flatMap((folder) =>
  readdirSync(join(root, folder))
    .sort()
    .map((name) => join(root, folder, name, 'english.ts'))
    .filter((file) => existsSync(file)),
);
const own: { default: Texts }[] = await Promise.all(files.map((file) => import(file)));

/** All that the interface says. */
export const english: Texts = Object.assign({}, ...own.map((module) => module.default), interfaceTexts);

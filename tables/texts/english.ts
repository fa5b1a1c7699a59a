import { existsSync, readdirSync } from 'node:fs';
import { join, relative } from 'node:path';
import { pathToFileURL } from 'node:url';
import { interfaceTexts } from './interface';

type Texts = Readonly<Record<string, string>>;

const root = join(import.meta.dirname, '../..');

/** Each feature and bundle may have a file with the texts of its screens: source text to English. */
const files = ['src/module', 'assets'].flatMap((folder) =>
  readdirSync(join(root, folder))
    .sort()
    .map((name) => join(root, folder, name, 'english.ts'))
    .filter((file) => existsSync(file)),
);
const modules: { default: Texts }[] = await Promise.all(
  files.map((file) => import(pathToFileURL(file).href)),
);

/** Merges the files. Throws if two of them translate the same text, as the last one would win silently. */
function merge(all: readonly (readonly [file: string, texts: Texts])[]): Texts {
  const fileOf = new Map<string, string>();
  const merged: Record<string, string> = {};
  const twice: string[] = [];
  for (const [file, texts] of all) {
    for (const [source, translation] of Object.entries(texts)) {
      const earlier = fileOf.get(source);
      if (earlier) twice.push(`${JSON.stringify(source)}: ${earlier} and ${file}`);
      fileOf.set(source, file);
      merged[source] = translation;
    }
  }
  if (twice.length) {
    throw new Error(
      `Texts with English in two places. One is enough; where both are needed, mark the source, as in "突 破@fishing":\n${twice.join('\n')}`,
    );
  }
  return merged;
}

/** English of all interface texts, by source text. */
export const english: Texts = merge([
  ...files.map((file, place) => [relative(root, file), modules[place].default] as const),
  ['tables/texts/interface.ts', interfaceTexts],
]);

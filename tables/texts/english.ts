import { existsSync, readdirSync } from 'node:fs';
import { join, relative } from 'node:path';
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

/** Puts them together. A text that has English in two files is refused: the last one would win without a word. */
function merge(all: readonly (readonly [file: string, texts: Texts])[]): Texts {
  const homes = new Map<string, string>();
  const merged: Record<string, string> = {};
  const twice: string[] = [];
  for (const [file, texts] of all) {
    for (const [source, translation] of Object.entries(texts)) {
      const home = homes.get(source);
      if (home) twice.push(`${JSON.stringify(source)}: ${home} and ${file}`);
      homes.set(source, file);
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

/** All that the interface says. */
export const english: Texts = merge([
  ...files.map((file, place) => [relative(root, file), own[place].default] as const),
  ['tables/texts/interface.ts', interfaceTexts],
]);

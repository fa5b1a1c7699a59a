import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { activities } from './activity';

/** Files that couldn't be loaded, for instance while they are edited. The game runs without them. */
export const broken: { file: string; error: Error }[] = [];

/** Every file in a subfolder declares activities and is loaded. */
const HERE = import.meta.dirname;
const folders = readdirSync(HERE, { withFileTypes: true }).filter((entry) => entry.isDirectory());
const files = folders
  .flatMap(({ name }) => readdirSync(join(HERE, name)).map((file) => join(HERE, name, file)))
  .filter((file) => file.endsWith('.ts'))
  .sort();

await Promise.all(
  files.map((file) =>
    import(pathToFileURL(file).href).catch((error: Error) => {
      broken.push({ file, error });
      console.error(`Activity not loaded: ${file}: ${error.message}`);
    }),
  ),
);

// The files load in any order, but players' data must not depend on it.
const inOrder = [...activities].sort(([a], [b]) => a - b);
activities.clear();
for (const [code, activity] of inOrder) activities.set(code, activity);

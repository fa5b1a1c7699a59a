import { readdirSync } from 'node:fs';
import { join } from 'node:path';

/** Files that don't load, as while somebody writes them. The game does without them. */
export const broken: { file: string; error: Error }[] = [];

/** Each family of activities has a folder, each activity a file in it that only has to be there. */
const HERE = import.meta.dirname;
const folders = readdirSync(HERE, { withFileTypes: true }).filter((entry) => entry.isDirectory());
const files = folders
  .flatMap(({ name }) => readdirSync(join(HERE, name)).map((file) => join(HERE, name, file)))
  .filter((file) => file.endsWith('.ts'))
  .sort();

await Promise.all(
  files.map((file) =>
    import(file).catch((error: Error) => {
      broken.push({ file, error });
      console.error(`Broken: ${file}: ${error.message}`);
    }),
  ),
);

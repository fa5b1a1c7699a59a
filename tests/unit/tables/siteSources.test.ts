import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, it } from 'vitest';
import { siteSources } from '../../../tools/build/siteSources';

it('a change to any file of the server that the tables read makes the next start build the site anew', () => {
  const folder = 'tables/game';
  const tables = readdirSync(folder).map((name) => readFileSync(join(folder, name), 'utf8'));
  const imports = tables.flatMap((text) => [
    ...text.matchAll(/^import (?!type )[^;]* from '#(server\/.+)';$/gm),
  ]);
  const files = imports.map(([, path]) => `${path}.ts`);
  expect(files).toContain('server/ErrorCode.ts');
  expect(files.filter((file) => !siteSources.some((source) => file.startsWith(source)))).toEqual([]);
});

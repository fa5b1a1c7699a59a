/** The sample game: every row of its data tables, by file. */
import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { preloadTables } from '#config/preloadTables';
import type { TableClass } from '#config/row/Table';
import { LangCodeLO, LangConfigLO, LangPrefabLO } from '#config/table/languages';
import { rows, type TableContent } from './format/TableContent';
import { translations } from './game/say';
import { english as interfaceTexts } from './texts/english';

/** Each file in this folder exports its table rows, if it has any, by default. */
const GAME_FOLDER = join(import.meta.dirname, 'game');
const files = readdirSync(GAME_FOLDER)
  .filter((name) => name.endsWith('.ts'))
  .sort();
const modules: { default?: TableContent[] }[] = await Promise.all(
  files.map((name) => import(pathToFileURL(join(GAME_FOLDER, name)).href)),
);
const contents = modules.flatMap((module) => module.default ?? []);

const isPreloaded = ({ table }: TableContent) => (preloadTables as TableClass[]).includes(table);
export const main = contents.filter((content) => !isPreloaded(content));
export const preload = contents.filter(isPreloaded);

/** English texts of the table rows, which the imports above have registered. */
const gameTexts = Object.fromEntries(translations);
/** Sorted, so that the file changes only with its texts: they are registered in any order. */
const textRows = (texts: Readonly<Record<string, string>>) =>
  Object.entries(texts)
    .sort(([a], [b]) => (a < b ? -1 : 1))
    .map(([source, translation]) => ({ source, translation }));

export const english = [
  // Code also translates some texts that it reads from tables, so both language tables hold all of them.
  rows(LangCodeLO, textRows({ ...gameTexts, ...interfaceTexts })),
  rows(LangConfigLO, textRows({ ...interfaceTexts, ...gameTexts })),
  rows(LangPrefabLO, textRows(interfaceTexts)),
];

/** The sample game: every row of its data tables, by file. */
import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { preloadTables } from '#config/preloadTables';
import type { TableClass } from '#config/row/Table';
import { LangCodeLO, LangConfigLO, LangPrefabLO } from '#config/table/languages';
import { rows, type TableContent } from './format/TableContent';
import { translations } from './game/say';
import { english as interfaceTexts } from './texts/english';

/** Each file in this folder gives the rows that it has, if any, as its default export. */
const GAME = join(import.meta.dirname, 'game');
const files = readdirSync(GAME)
  .filter((name) => name.endsWith('.ts'))
  .sort();
const modules: { default?: TableContent[] }[] = await Promise.all(
  files.map((name) => import(join(GAME, name))),
);
const all = modules.flatMap((module) => module.default ?? []);

const isEarly = ({ table }: TableContent) => (preloadTables as TableClass[]).includes(table);
export const main = all.filter((content) => !isEarly(content));
export const preload = all.filter(isEarly);

/** English. All files have said their texts by now. */
const gameTexts = Object.fromEntries(translations);
const textRows = (texts: Readonly<Record<string, string>>) =>
  Object.entries(texts).map(([source, translation]) => ({ source, translation }));

export const english = [
  // Screens look some of the game's texts up as their own.
  rows(LangCodeLO, textRows({ ...gameTexts, ...interfaceTexts })),
  rows(LangConfigLO, textRows({ ...interfaceTexts, ...gameTexts })),
  rows(LangPrefabLO, textRows(interfaceTexts)),
];

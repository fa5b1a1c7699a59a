import { mainTables } from '#config/mainTables';
import { ConstLO } from '#config/table/ConstLO';
import { contentOf, rowsOf } from './readRows';

const CHINESE = /\p{Script=Han}/u;

function textsIn(cell: unknown): string[] {
  const content = contentOf(cell);
  if (typeof content === 'string') return CHINESE.test(content) ? [content] : [];
  return Array.isArray(content) ? content.flatMap(textsIn) : [];
}

/** Texts of the game that have no translation. What the server says is its own business. */
export function untranslated(translations: ReadonlyMap<string, string>): string[] {
  const texts = [...mainTables, ConstLO].flatMap((table) => {
    const columns = Object.keys(table.columns);
    return rowsOf(table).flatMap((row) =>
      columns.flatMap((name) => textsIn(row[name]).map((text) => [text, `${table.name}.${name}`] as const)),
    );
  });
  return [...new Map(texts)]
    .filter(([text]) => !translations.has(text))
    .map(([text, place]) => `${place}: "${text}" has no translation`);
}

import type { TableClass } from '#config/row/Table';
import { readJson } from '#runtime/readJson';

export type AnyRow = Readonly<Record<string, unknown>>;
interface Keyed {
  getValues(): AnyRow[];
}

/** The rows of any table as the game reads them, in the order of the file. */
export function rowsOf(table: TableClass): AnyRow[] {
  const { store } = table as unknown as { store: Keyed | Iterable<AnyRow> };
  return 'getValues' in store ? store.getValues() : [...store];
}

/** The start of a JSON text, but not of a text that begins with a placeholder like "{pet}". */
const JSON_START = /^\s*(\[|\{\s*["}])/;

/** The content of a cell, with lists and JSON texts as arrays. */
export function contentOf(cell: unknown): unknown {
  if (typeof cell === 'string') return JSON_START.test(cell) ? readJson(cell) : cell;
  if (cell && typeof cell === 'object' && 'entites' in cell) return contentOf(cell.entites);
  if (cell && typeof cell === 'object' && Symbol.iterator in cell) return [...(cell as Iterable<unknown>)];
  return cell;
}

/** All numbers in a cell but 0, which stands for nothing. */
export function numbersIn(cell: unknown): number[] {
  const content = contentOf(cell);
  if (typeof content === 'number') return content ? [content] : [];
  return Array.isArray(content) ? content.flatMap(numbersIn) : [];
}

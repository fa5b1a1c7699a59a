import { remember } from './remember';

/** Finds the rows of a table by a column that isn't their key. The rows are grouped once. */
export function groupBy<R>(
  keyOf: (row: R) => number,
): (rows: Iterable<R> & object, key: number) => readonly R[] {
  const groups = remember((rows: Iterable<R> & object) => {
    const found = new Map<number, R[]>();
    for (const row of rows) {
      const group = found.get(keyOf(row));
      if (group) group.push(row);
      else found.set(keyOf(row), [row]);
    }
    return found;
  });
  return (rows, key) => groups(rows).get(key) ?? [];
}

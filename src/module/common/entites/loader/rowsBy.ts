import type { List } from '#runtime/List';

/**
 * Finds the rows of a table without a key by one of their columns, in the order of the file:
 * `const levels = rowsBy(() => RuneLevelLO.store, ({ code }) => code);` then `levels(7)`.
 */
export function rowsBy<Row>(
  storeOf: () => List<Row>,
  keyOf: (row: Row) => number,
): (key: number) => readonly Row[] {
  let sorted: { store: List<Row>; rows: Map<number, Row[]> } | undefined;
  return (key) => {
    const store = storeOf();
    // Loading the table again replaces its store.
    if (sorted?.store !== store) {
      sorted = { store, rows: new Map() };
      for (const row of store) {
        const rows = sorted.rows.get(keyOf(row));
        if (rows) rows.push(row);
        else sorted.rows.set(keyOf(row), [row]);
      }
    }
    return sorted.rows.get(key) ?? [];
  };
}

import { CellKind, type Columns } from '../column/Column';
import { UnreadRewards } from '../column/rewards';

/**
 * A row of a data table: a view of the cells that its table was read into. Objects with a field for each column
 * would take several times as long to make. Columns are read by their names; a row can't be copied by spreading it.
 */
export class Row {
  constructor(
    readonly _cells: unknown[],
    readonly _start: number,
  ) {}
}

/** Adds a getter for each column to the prototype of a row class. */
export function addColumns(row: object, columns: Columns): void {
  Object.entries(columns).forEach(([name, { kind }], i) => {
    const get = kind === CellKind.Rewards ? rewardGetter(i) : getter(i);
    Object.defineProperty(row, name, { get, enumerable: true });
  });
  const names = Object.keys(columns);
  Object.defineProperty(row, 'toJSON', {
    value(this: Record<string, unknown>) {
      return Object.fromEntries(names.map((name) => [name, this[name]]));
    },
  });
}

function getter(i: number) {
  return function (this: Row): unknown {
    return this._cells[this._start + i];
  };
}

/** Makes the list on first access. */
function rewardGetter(i: number) {
  return function (this: Row): unknown {
    const cell = this._cells[this._start + i];
    if (!(cell instanceof UnreadRewards)) return cell;
    const list = cell.read();
    this._cells[this._start + i] = list;
    return list;
  };
}

import type { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import type { ActView33Comp } from '../items/ActView33Comp';
import { type OrderRow, pinnedOf } from '../orderRows';

/** The big gift that a list leads to next, always in sight below it. */
export class PinnedGift {
  private rows: readonly OrderRow[] = [];
  private shown = 0;

  constructor(
    private readonly list: ScrollerListComponent,
    private readonly cell: ActView33Comp,
  ) {}

  show(rows: readonly OrderRow[]): void {
    this.rows = rows;
    this.shown = 0;
    this.follow();
  }

  /** The list has moved, or knows by now what is in sight. */
  follow(): void {
    const row = pinnedOf(this.rows, this.list.endShowIndex);
    if (!row || row.id === this.shown) return;
    this.shown = row.id;
    this.cell.data = row;
  }
}

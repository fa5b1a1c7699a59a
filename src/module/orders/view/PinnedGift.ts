import { ScrollEvent } from '#engine/ui/ScrollView';
import { ListEvent } from '#framework/view/list/Cell';
import type { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import type { ActView33Comp } from '../items/ActView33Comp';
import { type OrderRow, pinnedOf } from '../orderRows';

/** Shows the next big gift of a list in a cell of its own, which always stays visible. */
export class PinnedGift {
  private rows: readonly OrderRow[] = [];
  private shownId = 0;

  constructor(
    private readonly list: ScrollerListComponent,
    private readonly cell: ActView33Comp,
  ) {
    // The second event tells that the list has found out which rows are visible.
    for (const moved of [ScrollEvent.Scroll, ListEvent.ShowNodeUpdateFinish])
      list.node.on(moved, this.follow, this);
  }

  show(rows: readonly OrderRow[]): void {
    this.rows = rows;
    this.shownId = 0;
    this.follow();
  }

  private follow(): void {
    const row = pinnedOf(this.rows, this.list.endShowIndex);
    if (!row || row.id === this.shownId) return;
    this.shownId = row.id;
    this.cell.data = row;
  }
}

import type { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { type OrderRow, targetOf } from '../orderRows';

const SCROLL_TIME = 0.4;

/** Scrolls a pass's list to the first gift to claim, or to the next step, after all rows have appeared. */
export class TargetScroll {
  private target = -1;

  constructor(private readonly list: ScrollerListComponent) {}

  /** `isOpening`: the rows appear one after another. */
  show(rows: readonly OrderRow[], isOpening: boolean): void {
    this.target = targetOf(rows);
    if (isOpening) {
      this.list.setItemOpenAniCompleteCallback((_, isAll) => isAll && this.scroll());
      this.list.dataProvider = rows;
    } else {
      this.list.replaceAll(rows);
      this.scroll();
    }
  }

  end(): void {
    this.list.setItemOpenAniCompleteCallback(undefined);
    this.target = -1;
  }

  private scroll(): void {
    if (this.target >= 0) this.list.scrollToIndex(this.target, SCROLL_TIME);
    this.target = -1;
  }
}

import type { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { ClaimWatch } from '#module/activity/base/ClaimWatch';
import { claimedIn, type OrderRow, targetOf } from '../orderRows';

const SCROLL_TIME = 0.4;

/**
 * Fills a pass's list. When the pass opens and after the player's claims, it scrolls to the first gift to claim, or to
 * the next step.
 */
export class TargetScroll {
  private readonly claims = new ClaimWatch();
  private target = -1;
  /** Number of the pass that shows; 0: none yet. */
  private orderCode = 0;

  constructor(private readonly list: ScrollerListComponent) {
    list.setItemOpenAniCompleteCallback((_, isAll) => isAll && this.scroll());
  }

  /** Called when the pass opens. */
  begin(): void {
    this.claims.begin();
    this.target = -1;
    this.orderCode = 0;
  }

  /** Whether another pass has begun since the screen was opened, which closes then. */
  isReplaced(orderCode: number): boolean {
    this.orderCode ||= orderCode || 1;
    return this.orderCode !== (orderCode || 1);
  }

  /** `isNew`: the rows appear one after another, and the list scrolls after that. */
  show(rows: readonly OrderRow[], isNew = false): void {
    if (this.claims.mustScroll(claimedIn(rows))) this.target = targetOf(rows);
    this.list.setData(rows, { keepPlace: !isNew });
    if (!isNew) this.scroll();
  }

  private scroll(): void {
    if (this.target >= 0) this.list.scrollToIndex(this.target, SCROLL_TIME);
    this.target = -1;
  }
}

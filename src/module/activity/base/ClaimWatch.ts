/**
 * Tells a screen when to scroll its list to the player's next gift: when it opens, and after each claim. Other updates
 * keep the player's place.
 */
export class ClaimWatch {
  /** Number of claimed gifts at the last update; -1: the screen has just opened. */
  private claimed = -1;

  /** Called when the screen opens. */
  begin(): void {
    this.claimed = -1;
  }

  /** Whether the list should scroll now. Only the player's own claims raise the number of claimed gifts. */
  mustScroll(claimed: number): boolean {
    const isNew = claimed > this.claimed;
    this.claimed = claimed;
    return isNew;
  }
}

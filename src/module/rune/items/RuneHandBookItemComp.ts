import type { RuneLO } from '#config/table/gear';
import { RuneRow } from './RuneRow';

export interface HandBookRune {
  readonly itemType: 1;
  readonly runeData: RuneLO;
}

/** Row for a kind of rune, whether the player has one or not. */
export class RuneHandBookItemComp extends RuneRow<HandBookRune> {
  override dataChanged(): void {
    this.drawRune(this.data.runeData);
  }
}

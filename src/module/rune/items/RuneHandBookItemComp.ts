import type { RuneLO } from '#config/table/gear';
import { RuneRow } from './RuneRow';

export interface HandBookRune {
  readonly itemType: 1;
  readonly runeData: RuneLO;
}

/** A rune as the tables know it. */
export class RuneHandBookItemComp extends RuneRow<HandBookRune> {
  override dataChanged(): void {
    this.drawRune(this.data.runeData);
  }
}

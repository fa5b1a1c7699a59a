import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameSprite } from '#extension/game/GameSprite';
import type { Color } from '#runtime/Color';

/** One thing of a price, in the words of its button. */
export interface Price {
  readonly icon: string;
  readonly words: string;
  /** The player has less. */
  readonly isShort: boolean;
}

/** Between the picture and the count. */
export const TAG_GAP = 4;

/** A small picture with its count, on a button. */
export class PriceTag extends BaseComponent {
  private readonly ui = this.parts({ costIcon: GameSprite, costNum: Label });
  private normalColor: Color | undefined;

  override onLoad(): void {
    super.onLoad();
    this.ui.costIcon.genMipmaps = true;
  }

  /** The count stands there at once: the price before it may have been that of another thing. */
  show({ icon, words, isShort }: Price, lack: Color): void {
    const { costIcon, costNum } = this.ui;
    this.normalColor ??= costNum.node.color;
    costIcon.source = icon;
    costIcon.node.active = icon !== '';
    costNum.string = words;
    costNum.node.color = isShort ? lack : this.normalColor;
  }

  /** The room that these words need here. */
  lengthFor(words: string): number {
    return this.ui.costIcon.node.width + TAG_GAP + this.ui.costNum.lengthOf(words);
  }
}

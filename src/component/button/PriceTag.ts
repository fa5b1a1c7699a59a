import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameSprite } from '#extension/game/GameSprite';
import type { Color } from '#runtime/Color';

/** One thing of a price, as a button shows it. */
export interface Price {
  readonly icon: string;
  readonly words: string;
  /** Whether the player has less. */
  readonly isShort: boolean;
}

/** Distance between the picture and the count. */
export const TAG_GAP = 4;

/** A small picture with its count, on a button. */
export class PriceTag extends BaseComponent {
  private readonly ui = this.parts({ costIcon: GameSprite, costNum: Label });
  private normalColor: Color | undefined;

  override onLoad(): void {
    super.onLoad();
    this.ui.costIcon.genMipmaps = true;
  }

  /** Shows a thing. Its count has the colour `lackColor` if the player has less. */
  show({ icon, words, isShort }: Price, lackColor: Color): void {
    const { costIcon, costNum } = this.ui;
    this.normalColor ??= costNum.node.color;
    costIcon.source = icon;
    costIcon.node.active = icon !== '';
    costNum.string = words;
    costNum.node.color = isShort ? lackColor : this.normalColor;
  }

  /** Width that the tag needs for a text. */
  lengthFor(words: string): number {
    return this.ui.costIcon.node.width + TAG_GAP + this.ui.costNum.lengthOf(words);
  }
}

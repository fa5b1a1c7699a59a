import { Label } from '#engine/text/Label';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';

export interface DiscountMark {
  readonly discountString: string;
  readonly discountColor: string;
  /** Of a section of the bar above it. */
  readonly width: number;
}

/** What the price falls to at one mark of the bar. */
export class ActView342PlayerPbDiscountComponent extends BaseItemRender<DiscountMark> {
  private readonly ui = this.parts({ markWords: Label });

  override dataChanged(): void {
    const { discountString, discountColor, width } = this.data;
    this.node.setSize(width, this.node.height);
    this.ui.markWords.string = discountString;
    this.ui.markWords.node.color = discountColor;
  }
}

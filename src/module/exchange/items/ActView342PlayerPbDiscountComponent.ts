import { Label } from '#engine/text/Label';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';

export interface DiscountMark {
  readonly discountString: string;
  readonly discountColor: string;
  /** Width of a section of the progress bar above. */
  readonly width: number;
}

/** Discount at one step of the progress bar. */
export class ActView342PlayerPbDiscountComponent extends BaseItemRender<DiscountMark> {
  private readonly ui = this.parts({ markWords: Label });

  override dataChanged(): void {
    const { discountString, discountColor, width } = this.data;
    this.node.setSize(width, this.node.height);
    this.ui.markWords.string = discountString;
    this.ui.markWords.node.color = discountColor;
  }
}

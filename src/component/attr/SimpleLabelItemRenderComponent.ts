import { Label } from '#engine/text/Label';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import type { Color } from '#runtime/Color';

export interface SimpleLabelData {
  name: string;
  curValue: string | number;
  nextValue: string | number;
  nextlabelColor?: Color | number | string;
}

/** A line that tells what a value is now, and what it will be. */
export class SimpleLabelItemRenderComponent extends BaseItemRender<SimpleLabelData> {
  private readonly ui = this.parts({ lineName: Label, current: Label, next: Label });

  override dataChanged(): void {
    const { name, curValue, nextValue, nextlabelColor } = this.data;
    const { lineName, current, next } = this.ui;
    lineName.string = name;
    current.string = String(curValue);
    next.string = String(nextValue);
    if (nextlabelColor !== undefined) next.node.color = nextlabelColor;
  }
}

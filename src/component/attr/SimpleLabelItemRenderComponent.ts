import { Label } from '#engine/text/Label';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import type { Color } from '#runtime/Color';
import { CHANGED_COLOR, UNCHANGED_COLOR } from './inks';

export interface SimpleLabelData {
  name: string;
  curValue: string | number;
  nextValue: string | number;
  nextlabelColor?: Color | number | string;
}

/** A value before and after a step, as a line. An unchanged value is shown once, in a muted colour. */
export class SimpleLabelItemRenderComponent extends BaseItemRender<SimpleLabelData> {
  private readonly ui = this.parts({ lineName: Label, current: Label, next: Label });

  override dataChanged(): void {
    const { name, curValue, nextValue, nextlabelColor } = this.data;
    const { lineName, current, next } = this.ui;
    lineName.string = name;
    const hasStayed = curValue === nextValue;
    current.string = String(curValue);
    current.node.color = hasStayed ? UNCHANGED_COLOR : CHANGED_COLOR;
    next.string = hasStayed ? '' : String(nextValue);
    if (nextlabelColor !== undefined) next.node.color = nextlabelColor;
  }
}

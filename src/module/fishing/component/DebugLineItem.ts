import { Label } from '#engine/text/Label';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import type { DebugLine } from '../debugLine';

/** A line of the testers' list of casts. */
export class DebugLineItem extends BaseItemRender<DebugLine> {
  private readonly ui = this.parts({ debugText: Label });

  override dataChanged(): void {
    const { debugText } = this.ui;
    debugText.string = this.data.labelString;
    debugText.node.color = this.data.labelTxtColor;
  }
}

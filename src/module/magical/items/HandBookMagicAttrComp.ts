import { Label } from '#engine/text/Label';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';

export interface AttrRange {
  name: string;
  value1: string;
  valueMax: string;
  color: number;
}

/** A possible random attribute: its value without stars, and with all of them. */
export class HandBookMagicAttrComp extends BaseItemRender<AttrRange> {
  private readonly ui = this.parts({ attrName: Label, attrValue: Label, attrMax: Label });

  override dataChanged(): void {
    const { ui } = this;
    const { name, value1, valueMax } = this.data;
    ui.attrName.string = name;
    ui.attrValue.string = `+${value1}`;
    ui.attrMax.string = `(MAX ${valueMax})`;
  }
}

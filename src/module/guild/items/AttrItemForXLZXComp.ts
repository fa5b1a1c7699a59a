import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';

export interface AttrItemForXLZXCompVo {
  readonly curAttrStr: string;
  readonly nextAttrStr: string;
  /** There is no next level. */
  readonly isMax: boolean;
}

/** An attribute that a skill raises, at its current and its next level. */
export class AttrItemForXLZXComp extends BaseItemRender<AttrItemForXLZXCompVo> {
  private readonly ui = this.parts({ curAttrLb: Label, arrow: Node, nextAttrLb: Label });

  override dataChanged(): void {
    const { curAttrLb, arrow, nextAttrLb } = this.ui;
    const { curAttrStr, nextAttrStr, isMax } = this.data;
    curAttrLb.string = curAttrStr;
    nextAttrLb.string = isMax ? '' : nextAttrStr;
    arrow.active = !isMax;
  }
}

import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';

export interface AttrItemForXLZXCompVo {
  readonly curAttrStr: string;
  readonly nextAttrStr: string;
  /** There is no next level. */
  readonly isMax: boolean;
}

/** What a skill gives, and what its next level would. */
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

import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';

export interface HeroUpgradeAttrData {
  name: string;
  leftAttr: number;
  leftAttrSuffix?: string;
  /** -1 hides the right column. */
  rightAttr: number;
  rightAttrSuffix?: string;
  showBackground?: boolean;
  formatValue?: boolean;
  /** Where the columns stand, when the row's own places don't do. */
  namePosX?: number;
  leftAttrPosX?: number;
}

/** An attribute before and after. */
export class HeroUpgradeAttrItem extends BaseItemRender<HeroUpgradeAttrData> {
  private readonly ui = this.parts({
    attrName: Label,
    left: Label,
    right: Label,
    arrow: Node,
    attrBack: Node,
  });

  override dataChanged(): void {
    const { name, leftAttr, rightAttr, formatValue, namePosX, leftAttrPosX } = this.data;
    const hasRight = rightAttr !== -1;
    const write = (value: number, suffix = '') =>
      `${formatValue ? NumberFormatUtils.formatNumStyle1(value) : value}${suffix}`;
    const { attrName, left, right, arrow, attrBack } = this.ui;
    attrName.string = name;
    if (namePosX !== undefined) attrName.node.x = namePosX;
    left.string = write(leftAttr, this.data.leftAttrSuffix);
    if (leftAttrPosX !== undefined) left.node.x = leftAttrPosX;
    right.node.active = arrow.active = hasRight;
    if (hasRight) right.string = write(rightAttr, this.data.rightAttrSuffix);
    attrBack.active = this.data.showBackground === true;
  }
}

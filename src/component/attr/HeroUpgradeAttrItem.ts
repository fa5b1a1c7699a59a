import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import type { Node } from '#engine/scene/Node';
import type { Label } from '#engine/text/Label';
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
  static settings: readonly string[] = ['attrName', 'left', 'right', 'arrow', 'background'];

  attrName: Label | undefined;
  left: Label | undefined;
  right: Label | undefined;
  arrow: Node | undefined;
  background: Node | undefined;

  override dataChanged(): void {
    const { name, leftAttr, rightAttr, formatValue, namePosX, leftAttrPosX } = this.data;
    const hasRight = rightAttr !== -1;
    const write = (value: number, suffix = '') =>
      `${formatValue ? NumberFormatUtils.formatNumStyle1(value) : value}${suffix}`;
    const { attrName, left, right } = this;
    if (attrName) {
      attrName.string = name;
      if (namePosX !== undefined) attrName.node.x = namePosX;
    }
    if (left) {
      left.string = write(leftAttr, this.data.leftAttrSuffix);
      if (leftAttrPosX !== undefined) left.node.x = leftAttrPosX;
    }
    if (right) {
      right.node.active = hasRight;
      if (hasRight) right.string = write(rightAttr, this.data.rightAttrSuffix);
    }
    if (this.arrow) this.arrow.active = hasRight;
    if (this.background) this.background.active = this.data.showBackground === true;
  }
}

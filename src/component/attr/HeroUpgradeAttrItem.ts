import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { CHANGED_COLOR, UNCHANGED_COLOR } from './inks';

export interface HeroUpgradeAttrData {
  name: string;
  leftAttr: number;
  leftAttrSuffix?: string;
  /** -1 hides the right column. */
  rightAttr: number;
  rightAttrSuffix?: string;
  showBackground?: boolean;
  formatValue?: boolean;
  /** Positions of the columns, if they differ from the prefab's. */
  namePosX?: number;
  leftAttrPosX?: number;
}

/** An attribute's value before and after a step. An unchanged value is shown once, in a muted colour. */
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
    const write = (value: number, suffix = '') =>
      `${formatValue ? NumberFormatUtils.formatNumStyle1(value) : value}${suffix}`;
    const { attrName, left, right, arrow, attrBack } = this.ui;
    attrName.string = name;
    if (namePosX !== undefined) attrName.node.x = namePosX;
    const [now, next] = [
      write(leftAttr, this.data.leftAttrSuffix),
      write(rightAttr, this.data.rightAttrSuffix),
    ];
    const hasChanged = rightAttr !== -1 && next !== now;
    left.string = now;
    left.node.color = rightAttr === -1 || hasChanged ? CHANGED_COLOR : UNCHANGED_COLOR;
    if (leftAttrPosX !== undefined) left.node.x = leftAttrPosX;
    right.node.active = arrow.active = hasChanged;
    right.string = next;
    attrBack.active = this.data.showBackground === true;
  }
}

import { CHANGED_COLOR, UNCHANGED_COLOR } from '#component/attr/inks';
import { GeneralConfig } from '#core/constant/GeneralConfig';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import type { Node } from '#engine/scene/Node';
import type { Label } from '#engine/text/Label';
import type { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import type { MathLabel } from '#framework/view/text/MathLabel';

/** An attribute before and after a new star. Values are as stored, in hundredths or ten-thousandths. */
export interface HeroUpStarAttr {
  type: number;
  curValue: number;
  nextValue: number;
  /** Type of the attribute's bonus, which decides how `upValue` is written. */
  upAttrType: number;
  /** Factor between the values, in ten-thousandths. */
  upValue: number;
  upValuePrefix?: string;
  showUpGroup: boolean;
  showBackgroung?: boolean;
  curIconNodePosX?: number;
  curNameNodePosX?: number;
  curValueNodePosX?: number;
}

/**
 * Shows an attribute, the factor that a new star brings, and the new value. A prefab may lack any of the parts. An
 * unchanged value is shown once, in a muted colour.
 */
export class HeroUpStarAttrItem extends BaseItemRender<HeroUpStarAttr> {
  static settings: readonly string[] = [
    'attrIcon',
    'attrName',
    'attrCurValue',
    'attrUpValue',
    'attrNextValue',
    'backgroung',
    'upGroup',
    'arrowImg',
  ];

  attrIcon: GameSprite | undefined;
  attrName: Label | undefined;
  attrCurValue: MathLabel | undefined;
  attrUpValue: MathLabel | undefined;
  attrNextValue: MathLabel | undefined;
  backgroung: GameSprite | undefined;
  upGroup: Node | undefined;
  arrowImg: GameSprite | undefined;

  override dataChanged(): void {
    const { type, curValue, nextValue, upAttrType, upValue, upValuePrefix = '' } = this.data;
    const hasChanged = this.data.showUpGroup && nextValue !== curValue;
    const { attrIcon, attrName, attrCurValue, attrUpValue, attrNextValue } = this;
    if (attrIcon) attrIcon.source = GeneralConfig.getAttrIcon(type);
    if (attrName) attrName.string = GeneralConfig.getAttrName(type);
    write(attrCurValue, type, curValue);
    write(attrNextValue, type, nextValue);
    if (attrUpValue) {
      attrUpValue.prefix = upValuePrefix;
      attrUpValue.suffix = GeneralConfig.getAttrSuffix(upAttrType);
      attrUpValue.setValue(GeneralConfig.getAttrValue(upAttrType, upValue, 0));
    }
    place(attrIcon?.node, this.data.curIconNodePosX);
    place(attrName?.node, this.data.curNameNodePosX);
    place(attrCurValue?.node.parent, this.data.curValueNodePosX);
    if (attrCurValue)
      attrCurValue.node.color = this.data.showUpGroup && !hasChanged ? UNCHANGED_COLOR : CHANGED_COLOR;
    show(attrNextValue?.node, hasChanged);
    show(this.backgroung?.node, this.data.showBackgroung === true);
    show(this.upGroup, hasChanged);
    show(this.arrowImg?.node, hasChanged);
  }
}

function write(label: MathLabel | undefined, type: number, value: number): void {
  NumberFormatUtils.formatNumStyleToMathValue(GeneralConfig.getAttrValue(type, value, 0), label);
}

function place(node: Node | undefined, x: number | undefined): void {
  if (node && x !== undefined) node.x = x;
}

function show(node: Node | undefined, on: boolean): void {
  if (node) node.active = on;
}

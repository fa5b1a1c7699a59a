import { ATTR_TYPE } from '#core/constant/ClientEnum';
import { GeneralConfig } from '#core/constant/GeneralConfig';
import type { Label } from '#engine/text/Label';
import type { GameSprite } from '#extension/game/GameSprite';
import type { Color } from '#framework/runtime/Color';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { attrText } from './AttrValue';

export interface SimpleAttrData {
  type: number;
  value: number;
  /** After the name, such as ":". */
  appendTxt?: string;
  toFixed?: number;
  /** Whose attribute it is. */
  attrType?: ATTR_TYPE;
  valuePrefix?: string;
  valueColor?: Color | number | string;
  /** The value after the next step, and the picture of an arrow to it. */
  nextValue?: number;
  arrow?: string;
  /** Stands in place of a next value where there is none. */
  maxTip?: string;
  /** Picture behind the row. */
  stripe?: string;
}

/** An attribute as a line of text: its name, its value and, where there is one, the next value. */
export class SimpleAttrComponent extends BaseItemRender<SimpleAttrData> {
  static settings: readonly string[] = ['attrName', 'attrValue', 'next', 'arrow', 'stripe'];

  attrName: Label | undefined;
  attrValue: Label | undefined;
  next: Label | undefined;
  arrow: GameSprite | undefined;
  stripe: GameSprite | undefined;

  override dataChanged(): void {
    const { type, value, appendTxt = '', valuePrefix = '', valueColor, nextValue, maxTip } = this.data;
    const isFishing = this.data.attrType === ATTR_TYPE.Fishing;
    const name = isFishing ? GeneralConfig.getFishingAttrName(type) : GeneralConfig.getAttrName(type);
    if (this.attrName) this.attrName.string = name + appendTxt;
    if (this.attrValue) {
      this.attrValue.string = valuePrefix + this.textOf(value);
      if (valueColor !== undefined) this.attrValue.node.color = valueColor;
    }
    if (this.next) this.next.string = nextValue === undefined ? (maxTip ?? '') : this.textOf(nextValue);
    show(this.arrow, this.data.arrow);
    show(this.stripe, this.data.stripe);
  }

  private textOf(stored: number): string {
    const { type, toFixed = 0, attrType } = this.data;
    const directValue =
      attrType === ATTR_TYPE.Fishing ? GeneralConfig.getFishingAttrValue(type, stored, toFixed) : undefined;
    return attrText({ type, toFixed, directValue }, stored);
  }
}

function show(sprite: GameSprite | undefined, path = ''): void {
  if (!sprite) return;
  sprite.node.active = path !== '';
  if (path) sprite.source = path;
}

import { ATTR_TYPE } from '#core/constant/ClientEnum';
import { GeneralConfig } from '#core/constant/GeneralConfig';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import type { Color } from '#runtime/Color';
import { attrText } from './AttrValue';
import { CHANGED_COLOR, UNCHANGED_COLOR } from './inks';

export interface SimpleAttrData {
  type: number;
  value: number;
  /** Text after the name, such as ":". */
  appendTxt?: string;
  toFixed?: number;
  /** The set of attributes that `type` belongs to; by default the player's. */
  attrType?: ATTR_TYPE;
  valuePrefix?: string;
  valueColor?: Color | number | string;
  /** The value after the next step, and the picture of an arrow to it. */
  nextValue?: number;
  arrow?: string;
  /** Shown in place of the next value when there is none. */
  maxTip?: string;
  /** Picture behind the row. */
  stripe?: string;
}

/** An attribute as a line of text: its name, its value and, where there is another one, the next value. */
export class SimpleAttrComponent extends BaseItemRender<SimpleAttrData> {
  private readonly ui = this.parts({
    attrName: Label,
    attrValue: Label,
    next: Label,
    arrow: GameSprite,
    stripe: GameSprite,
  });

  override dataChanged(): void {
    const { type, value, appendTxt = '', valuePrefix = '', valueColor } = this.data;
    const { nextValue, maxTip } = this.data;
    const hasStayed = nextValue === value;
    const isFishing = this.data.attrType === ATTR_TYPE.Fishing;
    const name = isFishing ? GeneralConfig.getFishingAttrName(type) : GeneralConfig.getAttrName(type);
    const { ui } = this;
    ui.attrName.string = name + appendTxt;
    ui.attrValue.string = valuePrefix + this.textOf(value);
    if (valueColor !== undefined) ui.attrValue.node.color = valueColor;
    else if (nextValue !== undefined) ui.attrValue.node.color = hasStayed ? UNCHANGED_COLOR : CHANGED_COLOR;
    ui.next.string =
      nextValue === undefined ? (maxTip ?? '') : hasStayed ? '' : valuePrefix + this.textOf(nextValue);
    show(ui.arrow, hasStayed ? '' : this.data.arrow);
    show(ui.stripe, this.data.stripe);
  }

  private textOf(stored: number): string {
    const { type, toFixed = 0, attrType } = this.data;
    const directValue =
      attrType === ATTR_TYPE.Fishing ? GeneralConfig.getFishingAttrValue(type, stored, toFixed) : undefined;
    return attrText({ type, toFixed, directValue }, stored);
  }
}

function show(sprite: GameSprite, path = ''): void {
  sprite.node.active = path !== '';
  if (path) sprite.source = path;
}

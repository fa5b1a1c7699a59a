/*
 * Draws one attribute from a record that holds both its numbers and their style. Assigning `data`
 * leads to `setData`, which keeps the record and draws icon, name, value and addition in turn. The
 * main value goes through `writeAttr`, which may animate it, while the addition is written at once
 * as text from `attrText`.
 */
import { GeneralConfig } from '#core/constant/GeneralConfig';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameSprite } from '#extension/game/GameSprite';
import { type AttrValueStyle, attrText, writeAttr } from './AttrValue';

type Color = number | string;

export interface HeroAttrItemData extends AttrValueStyle {
  /** As stored: percentages in ten-thousandths, other attributes in hundredths. */
  value?: number;
  /**
   * Converted with the same type and decimals as `value`, so it has to be in the same stored unit.
   */
  addValue?: number;
  /** Where an animated value starts. */
  initValue?: number;
  valuePrefix?: string;
  addValuePrefix?: string;
  /** Replace the attribute's own icon and name. */
  directIconSource?: string;
  directNameTxt?: string;
  showAttrIcon?: boolean;
  showAttrName?: boolean;
  typeTxtColor?: Color;
  typeTxtSize?: number;
  valueTxtColor?: Color;
  valueTxtSize?: number;
  showBackgroung?: boolean;
}

/** One attribute: its name and value, perhaps with its picture and what is added to it. */
export class HeroAttrItemComponent extends BaseComponent {
  private readonly ui = this.parts({ attrName: Label, attrValue: Label });
  private readonly more = this.optionalParts({ attrIcon: GameSprite, attrAdded: Label, attrBack: Node });
  private record: HeroAttrItemData | undefined;

  get data(): HeroAttrItemData | undefined {
    return this.record;
  }
  set data(value: HeroAttrItemData | undefined) {
    this.setData(value);
  }

  setData(record: HeroAttrItemData | undefined): void {
    this.record = record;
    // Without a record, the parts keep what they last showed.
    if (!record) return;
    this.drawIcon(record);
    this.drawName(record);
    this.drawValue(record);
    const { addValue, addValuePrefix } = record;
    const { attrAdded, attrBack } = this.more;
    if (attrAdded) {
      // An addition of 0 counts as none and hides the label.
      attrAdded.node.active = Boolean(addValue);
      attrAdded.string = addValue ? attrText(record, addValue, addValuePrefix) : '';
    }
    if (attrBack) attrBack.active = record.showBackgroung === true;
  }

  private drawIcon({ type, directIconSource, showAttrIcon = true }: HeroAttrItemData): void {
    const { attrIcon } = this.more;
    // Type 0 counts as no type. With no picture given either, the icon stays untouched, including
    // its visibility.
    if (!attrIcon || (!type && !directIconSource)) return;
    attrIcon.node.active = showAttrIcon;
    if (showAttrIcon) attrIcon.source = directIconSource || GeneralConfig.getAttrIcon(type ?? 0);
  }

  private drawName(record: HeroAttrItemData): void {
    const { type, directNameTxt, showAttrName = true, typeTxtColor, typeTxtSize } = record;
    if (!type && !directNameTxt) return;
    const { attrName } = this.ui;
    attrName.node.active = showAttrName;
    // With `||`, an empty name also falls back to the type's own.
    if (showAttrName) attrName.string = directNameTxt || GeneralConfig.getAttrName(type ?? 0);
    styleLabel(attrName, typeTxtColor, typeTxtSize);
  }

  private drawValue(record: HeroAttrItemData): void {
    const { attrValue } = this.ui;
    // A value of 0 is still written; the label is emptied only if both values are missing.
    if (record.value === undefined && record.directValue === undefined) {
      attrValue.string = '';
      return;
    }
    writeAttr(attrValue, record, record.value, record.valuePrefix);
    styleLabel(attrValue, record.valueTxtColor, record.valueTxtSize);
  }
}

function styleLabel(label: Label, color?: Color, size?: number): void {
  // Colour 0 is applied, whereas a size of 0 keeps the label's present size, as a missing one
  // does.
  if (color !== undefined) label.node.color = color;
  if (size) label.fontSize = size;
}

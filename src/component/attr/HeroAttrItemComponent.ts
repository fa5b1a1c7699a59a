import { GeneralConfig } from '#core/constant/GeneralConfig';
import type { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import type { GameSprite } from '#extension/game/GameSprite';
import { type AttrValueStyle, attrText, writeAttr } from './AttrValue';

type Color = number | string;

export interface HeroAttrItemData extends AttrValueStyle {
  /** As it is stored: ten-thousandths of a percentage, hundredths of others. */
  value?: number;
  addValue?: number;
  /** Where an animated value starts. */
  initValue?: number;
  valuePrefix?: string;
  addValuePrefix?: string;
  /** In place of the attribute's own icon and name. */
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

/** One attribute: icon, name, value, and perhaps what is added to it. Each part may be missing. */
export class HeroAttrItemComponent extends BaseComponent {
  static settings: readonly string[] = ['attrName', 'attrValue', 'addAttrValue', 'iconSprite', 'backgroung'];

  attrName: Label | undefined;
  attrValue: Label | undefined;
  addAttrValue: Label | undefined;
  iconSprite: GameSprite | undefined;
  backgroung: GameSprite | undefined;
  private record: HeroAttrItemData | undefined;

  get data(): HeroAttrItemData | undefined {
    return this.record;
  }
  set data(value: HeroAttrItemData | undefined) {
    this.setData(value);
  }

  setData(record: HeroAttrItemData | undefined): void {
    this.record = record;
    if (!record) return;
    this.drawIcon(record);
    this.drawName(record);
    this.drawValue(record);
    const { addValue, addValuePrefix } = record;
    if (this.addAttrValue) {
      this.addAttrValue.node.active = Boolean(addValue);
      this.addAttrValue.string = addValue ? attrText(record, addValue, addValuePrefix) : '';
    }
    if (this.backgroung) this.backgroung.node.active = record.showBackgroung === true;
  }

  private drawIcon({ type, directIconSource, showAttrIcon = true }: HeroAttrItemData): void {
    const { iconSprite } = this;
    if (!iconSprite || (!type && !directIconSource)) return;
    iconSprite.node.active = showAttrIcon;
    if (showAttrIcon) iconSprite.source = directIconSource || GeneralConfig.getAttrIcon(type ?? 0);
  }

  private drawName(record: HeroAttrItemData): void {
    const { type, directNameTxt, showAttrName = true, typeTxtColor, typeTxtSize } = record;
    if (!this.attrName || (!type && !directNameTxt)) return;
    this.attrName.node.active = showAttrName;
    if (showAttrName) this.attrName.string = directNameTxt || GeneralConfig.getAttrName(type ?? 0);
    dress(this.attrName, typeTxtColor, typeTxtSize);
  }

  private drawValue(record: HeroAttrItemData): void {
    const { attrValue } = this;
    if (!attrValue) return;
    if (record.value === undefined && record.directValue === undefined) {
      attrValue.string = '';
      return;
    }
    writeAttr(attrValue, record, record.value, record.valuePrefix);
    dress(attrValue, record.valueTxtColor, record.valueTxtSize);
  }
}

function dress(label: Label, color?: Color, size?: number): void {
  if (color !== undefined) label.node.color = color;
  if (size) label.fontSize = size;
}

import { GeneralConfig } from '#core/constant/GeneralConfig';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import type { Label } from '#engine/text/Label';
import { MathLabel } from '#framework/view/text/MathLabel';

/** How an attribute's value is written. */
export interface AttrValueStyle {
  type?: number;
  /** Decimals of percentages. */
  toFixed?: number;
  /** Large numbers take a unit. */
  formatValue?: boolean;
  /** Replace the converted value and its suffix. */
  directValue?: number | string;
  directValueSuffix?: string;
}

const shownValue = (style: AttrValueStyle, stored = 0): number | string =>
  style.directValue ?? GeneralConfig.getAttrValue(style.type ?? 0, stored, style.toFixed ?? 0);

const suffixOf = ({ type = 0, directValueSuffix }: AttrValueStyle): string =>
  directValueSuffix ?? GeneralConfig.getAttrSuffix(type);

const hasUnit = ({ formatValue, directValue }: AttrValueStyle): boolean =>
  formatValue === true && directValue === undefined;

/** A stored value as players read it. */
export function attrText(style: AttrValueStyle, stored: number | undefined, prefix = ''): string {
  const value = shownValue(style, stored);
  const number = hasUnit(style) ? NumberFormatUtils.formatNumStyle1(Number(value)) : value;
  return `${prefix}${number}${suffixOf(style)}`;
}

/** Writes a stored value on a label, or lets an animated label count up to it. */
export function writeAttr(
  label: Label,
  style: AttrValueStyle & { initValue?: number },
  stored: number | undefined,
  prefix = '',
): void {
  const value = shownValue(style, stored);
  if (!(label instanceof MathLabel) || typeof value === 'string') {
    label.string = attrText(style, stored, prefix);
    return;
  }
  const parts = { value, prefix, suffix: '' };
  if (hasUnit(style)) NumberFormatUtils.formatNumStyleToMathValue(value, parts, prefix);
  label.prefix = prefix;
  label.suffix = parts.suffix + suffixOf(style);
  if (style.initValue !== undefined) label.setValue(style.initValue);
  label.value = parts.value;
}

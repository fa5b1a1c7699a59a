import { GeneralConfig } from '#core/constant/GeneralConfig';
import { i18n } from '#runtime/i18n';
import type { HeroUpgradeAttrData } from './HeroUpgradeAttrItem';

/** An attribute's value before and after a step, as data of a row. */
export function attributeChange(
  type: number,
  before: number,
  after: number,
  decimals?: number,
): HeroUpgradeAttrData {
  const suffix = GeneralConfig.getAttrSuffix(type);
  return {
    name: i18n`${GeneralConfig.getAttrName(type)}：`,
    leftAttr: GeneralConfig.getAttrValue(type, before, decimals),
    leftAttrSuffix: suffix,
    rightAttr: GeneralConfig.getAttrValue(type, after, decimals),
    rightAttrSuffix: suffix,
  };
}

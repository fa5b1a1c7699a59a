import type { HeroUpgradeAttrData } from '#component/attr/HeroUpgradeAttrItem';
import { GeneralConfig } from '#core/constant/GeneralConfig';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { i18n } from '#runtime/i18n';

type Hero = Hero_GameDef_S2C;

/** Attack, life, defence and speed. */
export const MAIN_ATTRIBUTES = [1, 2, 3, 4];

/** Rows with the main attributes of a hero before and after an upgrade. */
export function valuesOf(oldHero: Hero, newHero: Hero): HeroUpgradeAttrData[] {
  return MAIN_ATTRIBUTES.map((type) => {
    const suffix = GeneralConfig.getAttrSuffix(type);
    const attributeIn = ({ attr }: Hero) =>
      GeneralConfig.getAttrValue(type, Number(attr.getValue(type) ?? 0));
    return {
      name: i18n`${GeneralConfig.getAttrName(type)}：`,
      leftAttr: attributeIn(oldHero),
      leftAttrSuffix: suffix,
      rightAttr: attributeIn(newHero),
      rightAttrSuffix: suffix,
      formatValue: true,
    };
  });
}

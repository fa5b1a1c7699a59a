import { attributeChange } from '#component/attr/attributeChange';
import type { HeroUpgradeAttrData } from '#component/attr/HeroUpgradeAttrItem';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';

type Hero = Hero_GameDef_S2C;

/** Attack, life, defence and speed. */
export const MAIN_ATTRIBUTES = [1, 2, 3, 4];

/** Rows with the main attributes of a hero before and after an upgrade. */
export function valuesOf(oldHero: Hero, newHero: Hero): HeroUpgradeAttrData[] {
  return MAIN_ATTRIBUTES.map((type) => {
    const [before, after] = [oldHero, newHero].map(({ attr }) => attr.getValue(type) ?? 0);
    return { ...attributeChange(type, before, after), formatValue: true };
  });
}

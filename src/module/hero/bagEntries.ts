import { HeroLO } from '#config/table/heroes';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { BagModule } from '#module/bag/BagModule';
import type { ItemDataLoader } from '#module/bag/ItemDataLoader';
import { EntityType } from '#proxy/proto/CommonProto';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { HeroModule } from './HeroModule';
import { inOrder } from './heroOrder';

type Hero = Hero_GameDef_S2C;

/** The player's heroes: first those who can gain a star, then the team, then the others, best first. */
export function heroesForBag(): Hero[] {
  const heroes = inOrder(HeroModule.Ins.heroList);
  const growing = new Set(heroes.filter((hero) => HeroModule.Ins.isHeroCanUpStar(hero)));
  return [...growing, ...heroes.filter((hero) => !growing.has(hero))];
}

export const isEnoughForHero = ({ hasNum, effectData }: ItemDataLoader): boolean =>
  hasNum >= (effectData.compoundNum ?? Number.POSITIVE_INFINITY);

/** Whether a hero has the profession; with 0, whether it has any. */
function fits(code: number, profession: number): boolean {
  const actual = HeroLO.get(code)?.profession ?? 0;
  return profession ? actual === profession : actual > 0;
}

/** The player's chips of heroes that are still missing, best quality first. */
function chipsOf(profession: number): ItemDataLoader[] {
  const heroes = HeroModule.Ins;
  const missing = Object.entries(heroes.heroChip2subTypeMap).flatMap(([chip, kind]) => {
    const code = Number(chip);
    if (heroes.hasHeroBySubType(kind) || !BagModule.Ins.getItemNumByID(code)) return [];
    const type = EntityType.EEntityTypeItem;
    return (EntityDataLoader.Ins.getDataLoaderByTypeCode(type, code) as ItemDataLoader | undefined) ?? [];
  });
  return missing
    .filter(({ effectData }) => !profession || fits(effectData.pool?.[0]?.[1] ?? 0, profession))
    .sort((a, b) => b.color - a.color || a.code - b.code);
}

/** Entries of the hero bag for a profession, or with 0 for all. Chips that are enough for a hero come first. */
export function bagEntries(heroes: readonly Hero[], profession: number): (Hero | ItemDataLoader)[] {
  const chips = chipsOf(profession);
  return [
    ...chips.filter(isEnoughForHero),
    ...heroes.filter(({ code }) => fits(code, profession)),
    ...chips.filter((chip) => !isEnoughForHero(chip)),
  ];
}

import type { FormationHero } from '#component/hero/HeroFormationViewHeroFormationItemComponent';
import { HeroModule } from '#module/hero/HeroModule';
import { type Formation, guardLenders } from '#rules/canyon/team';

/** Returns a look-up for the player's heroes as they are in the canyon, where some get the level of another hero. */
export function inCanyon(formation: Formation): (uuid: string) => Partial<FormationHero> | undefined {
  const lenders = guardLenders(formation, HeroModule.Ins.heroList);
  return (uuid) => {
    const hero = HeroModule.Ins.getHero(uuid);
    const { level, sectionLevel } = (hero && lenders.get(hero)) ?? hero ?? {};
    return hero && { ...hero, level, sectionLevel };
  };
}

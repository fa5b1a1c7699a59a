import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type { Plain } from '../handlers';
import type { OwnHero } from '../heroRules';
import type { Person } from '../people/Person';
import { detailsOf } from '../publicCards';

/** A hero with all that he has where he fights, as the client gets him. */
export interface LentDetails extends Omit<ReturnType<typeof detailsOf>, 'heroList'> {
  hero: Plain<Hero_GameDef_S2C>;
}

/** A hero with the level and the gear of another one: his own, where nobody lends him any. */
export const withLent = (hero: OwnHero, { uuid, level, section }: OwnHero = hero): OwnHero => ({
  ...hero,
  uuid,
  level,
  section,
});

export function lentDetails(person: Person, hero: OwnHero, lender?: OwnHero): LentDetails {
  const { heroList, ...gear } = detailsOf(person, [withLent(hero, lender)]);
  const its = <T extends object>(things: readonly T[]) =>
    things.map((thing) => ({ ...thing, heroUuid: hero.uuid }));
  return {
    hero: { ...heroList[0], uuid: hero.uuid, originalUuid: hero.uuid },
    equipList: its(gear.equipList),
    runeList: its(gear.runeList),
    heroArtifactList: its(gear.heroArtifactList),
    magicalList: its(gear.magicalList),
  };
}

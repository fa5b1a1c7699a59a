import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type { Plain } from '../handlers';
import type { Person } from '../people/Person';
import { detailsOf } from '../people/publicCards';
import type { OwnHero } from './hero';

/** The message of a hero with its gear, in modes that lend it another hero's. */
export interface LentDetails extends Omit<ReturnType<typeof detailsOf>, 'heroList'> {
  hero: Plain<Hero_GameDef_S2C>;
}

/** A hero with the level and the gear of the second one, if there is a second one. */
export const withLent = (hero: OwnHero, { uuid, level, section }: OwnHero = hero): OwnHero => ({
  ...hero,
  uuid,
  level,
  section,
});

export function lentDetails(person: Person, hero: OwnHero, lender?: OwnHero): LentDetails {
  const { heroList, ...gear } = detailsOf(person, [withLent(hero, lender)]);
  const wornByHero = <T extends object>(things: readonly T[]) =>
    things.map((thing) => ({ ...thing, heroUuid: hero.uuid }));
  return {
    hero: { ...heroList[0], uuid: hero.uuid, originalUuid: hero.uuid },
    equipList: wornByHero(gear.equipList),
    runeList: wornByHero(gear.runeList),
    heroArtifactList: wornByHero(gear.heroArtifactList),
    magicalList: wornByHero(gear.magicalList),
  };
}

import { constJson } from '#config/constants';
import { HeroLO } from '#config/table/heroes';

/** For each kind of hero: the form whose owner may use the kind's portrait. */
export function portraitForms(): Map<number, HeroLO> {
  const stars = new Map(constJson<readonly (readonly [color: number, star: number])[]>('HeroAvatarUnlock'));
  const forms = new Map<number, HeroLO>();
  for (const hero of HeroLO.store.getValues()) {
    if (!forms.has(hero.subType) && stars.get(hero.color) === hero.initStar) forms.set(hero.subType, hero);
  }
  return forms;
}

/**
 * Whether a player's picture may be loaded from an address. All players who see it load it, so the hosts are limited.
 */
export function isWebPicture(address: string, hosts: readonly string[]): boolean {
  return hosts.some((host) => address.startsWith(`https://${host}/`));
}

import { ConstLO } from '#config/table/ConstLO';
import { HeroLO } from '#config/table/heroes';
import { readJson } from '#runtime/readJson';

/** By the kind of hero: the star form whose owner may wear the kind's portrait. */
export function portraitForms(): Map<number, HeroLO> {
  const stars = new Map(
    readJson<readonly (readonly [color: number, star: number])[]>(
      ConstLO.get('HeroAvatarUnlock')?.constValue,
    ),
  );
  const forms = new Map<number, HeroLO>();
  for (const hero of HeroLO.store.getValues()) {
    if (!forms.has(hero.subType) && stars.get(hero.color) === hero.initStar) forms.set(hero.subType, hero);
  }
  return forms;
}

/** Whether a player's picture may come from there: everybody who sees him loads it, so only these hosts will do. */
export function isWebPicture(address: string, hosts: readonly string[]): boolean {
  return address.startsWith('https://') && URL.canParse(address) && hosts.includes(new URL(address).host);
}

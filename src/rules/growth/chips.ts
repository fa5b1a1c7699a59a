import type { Triple } from '#config/column/columns';
import { ConstLO } from '#config/table/ConstLO';
import { HeroLO } from '#config/table/heroes';
import { ColorType } from '#proxy/proto/CommonProto';
import { readJson } from '#runtime/readJson';
import { nextStar } from './heroStars';

/** What a hero's own chips become once he needs none any more. */
export const RED_CHIP = 30801050;

/** The chips that a hero's stars take. */
export const chipOfHero = (hero: number): Triple | undefined => readJson(HeroLO.get(hero)?.chipRewards)?.[0];

/** Only a hero with all stars leaves his chips to others, and only if he is worth it. */
export const sparesChips = (hero: number): boolean =>
  (HeroLO.get(hero)?.color ?? 0) >= ColorType.EColorTypeRed && !nextStar(hero);

/** What the exchange of so many chips takes besides them. The first entry is the price, the others only show. */
export const exchangePrices = (): readonly Triple[] => readJson(ConstLO.get('Replacement')?.constValue) ?? [];

export function exchangePrice(num: number): Triple | undefined {
  const [price] = exchangePrices();
  return price && [price[0], price[1], price[2] * num];
}

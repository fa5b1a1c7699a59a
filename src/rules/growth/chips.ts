import type { Triple } from '#config/column/columns';
import { constAmounts } from '#config/constants';
import { HeroLO } from '#config/table/heroes';
import { ColorType } from '#proxy/proto/CommonProto';
import { readJson } from '#runtime/readJson';
import { nextStar } from './heroStars';

/** The item that a hero's own chips can be exchanged for once it needs no more of them. */
export const RED_CHIP = 30801050;

/** The chips that a hero's stars cost. */
export const chipOfHero = (hero: number): Triple | undefined => readJson(HeroLO.get(hero)?.chipRewards)?.[0];

/** Whether a hero's chips can be exchanged: it has all its stars, and is red or better. */
export const sparesChips = (hero: number): boolean =>
  (HeroLO.get(hero)?.color ?? 0) >= ColorType.EColorTypeRed && !nextStar(hero);

/** The first entry is the price of one chip. The resource bar shows the others as well. */
export const exchangePrices = (): readonly Triple[] => constAmounts('Replacement');

/** What the exchange of `num` chips costs besides them. */
export function exchangePrice(num: number): Triple | undefined {
  const [price] = exchangePrices();
  return price && [price[0], price[1], price[2] * num];
}

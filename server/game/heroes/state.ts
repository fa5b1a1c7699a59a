import type { Triple } from '#config/column/columns';
import { demand } from '../../ErrorCode';
import type { OwnHero } from '../heroRules';
import type { Player } from '../Player';
import { part } from '../part';
import { withFewerStars } from './fewerStars';

/** What a player has of heroes. */
export const heroesOf = part(
  'Hero',
  () => ({
    heroes: [] as OwnHero[],
    /** So many have ever come; the next one is named by it. */
    count: 0,
    /** Every form that the player has had. */
    history: [] as number[],
    hasBegun: false,
    /** What he had spent on things that are gone. His next login brings it. */
    owed: [] as Triple[],
  }),
  withFewerStars,
);

export const summonerOf = part('Summoner', () => ({
  level: 1,
  section: 0,
  /** Pages of the destiny book that are active. */
  destiny: 0,
  /** Slot to the page whose skill it holds. */
  slots: {} as Record<number, number>,
}));

const welcomes: ((player: Player, hero: OwnHero) => void)[] = [];

/** Hears of each hero who comes while the game is on. */
export function onNewHero(welcome: (player: Player, hero: OwnHero) => void): void {
  welcomes.push(welcome);
}

export function tellOfNewHero(player: Player, hero: OwnHero): void {
  for (const welcome of welcomes) welcome(player, hero);
}

export function heroOf(player: Player, uuid: string): OwnHero {
  const hero = heroesOf(player).heroes.find((own) => own.uuid === uuid);
  demand(hero);
  return hero;
}

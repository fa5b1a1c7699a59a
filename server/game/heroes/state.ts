import type { Triple } from '#config/column/columns';
import { demand } from '../../ErrorCode';
import type { Player } from '../Player';
import { type Owner, part } from '../part';
import { withFewerStars } from './fewerStars';
import type { OwnHero } from './hero';

/** A player's heroes. */
export const heroesOf = part(
  'Hero',
  () => ({
    heroes: [] as OwnHero[],
    /** Number of heroes ever received, for their uuids. */
    count: 0,
    /** Codes of all hero forms that the player ever had. */
    history: [] as number[],
    hasBegun: false,
    /** Refunds for removed features, which the next login gives. */
    owed: [] as Triple[],
  }),
  withFewerStars,
);

/** The heroes of a player's main team. */
export const mainTeamOf = (owner: Owner): OwnHero[] => heroesOf(owner).heroes.filter(({ pos }) => pos > 0);

export const summonerOf = part('Summoner', () => ({
  level: 1,
  section: 0,
  /** Pages of the destiny book that are active. */
  destiny: 0,
  /** Pages of the destiny book whose skills are used, by slot. */
  slots: {} as Record<number, number>,
}));

export function heroOf(player: Player, uuid: string): OwnHero {
  const hero = heroesOf(player).heroes.find((own) => own.uuid === uuid);
  demand(hero);
  return hero;
}

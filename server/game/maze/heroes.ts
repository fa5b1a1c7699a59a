import { Attr, BattleSide } from '#proxy/proto/BattleProto';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type { FightRecord } from '#rules/fight/index';
import { inBattle } from '#rules/growth/heroAttributes';
import { arePlaces, isMixed } from '#rules/growth/teams';
import { MINE_DAMAGE } from '#rules/maze/layer';
import { lendersOf, maxMazeHeroes } from '#rules/maze/team';
import { demand } from '../../ErrorCode';
import { hurt, livesAfter } from '../battles/teams';
import type { Plain } from '../handlers';
import { type LentDetails, lentDetails } from '../heroes/lent';
import { heroesOf, heroOf } from '../heroes/state';
import type { Player } from '../Player';
import { teamLedBy } from '../people/team';

/** A hero in the maze, as it is saved and sent to the client. */
export interface MazeHero extends LentDetails {
  isAlive: boolean;
  bloodvolume: number;
  resurrectionnum: number;
}

/** The team that enters the maze. Refused if the heroes or their places aren't allowed. */
export function teamFrom(
  player: Player,
  formation: Iterable<readonly [pos: number, uuid: string]>,
): MazeHero[] {
  const places = [...formation].map(([pos, uuid]) => ({ pos, hero: heroOf(player, uuid) }));
  const chosen = places.map(({ hero }) => hero);
  demand(arePlaces(places.map(({ pos }) => pos)) && isMixed(chosen.map(({ code }) => code)));
  demand(places.length <= maxMazeHeroes());
  const lenders = lendersOf(chosen, heroesOf(player).heroes);
  return places.map(({ pos, hero }) => {
    const details = lentDetails(player, { ...hero, pos }, lenders.get(hero));
    return { ...details, isAlive: true, bloodvolume: fullLife(details.hero), resurrectionnum: 0 };
  });
}

const fullLife = ({ attr }: Plain<Hero_GameDef_S2C>): number =>
  inBattle(attr as Record<number, number>)[Attr.Life] ?? 1;
const placeOf = ({ hero }: MazeHero): number => hero.pos ?? 0;

export const placesOf = (heroes: readonly MazeHero[]) =>
  heroes.map((member) => [placeOf(member), member.hero.uuid ?? ''] as const);

function setLife(member: MazeHero, life: number): void {
  member.bloodvolume = Math.max(0, Math.floor(life));
  member.isAlive = member.bloodvolume > 0;
}

export const heal = (member: MazeHero): void => setLife(member, fullLife(member.hero));

/** Applies a mine's damage to the first living hero. Returns its place. */
export function strike(heroes: readonly MazeHero[]): number {
  const [first] = heroes.filter(({ isAlive }) => isAlive).sort((a, b) => placeOf(a) - placeOf(b));
  if (!first) return 0;
  setLife(first, first.bloodvolume - MINE_DAMAGE * fullLife(first.hero));
  return placeOf(first);
}

/** The living heroes with their remaining life, as a team for a fight. */
export function fightersOf(player: Player, heroes: readonly MazeHero[]) {
  const living = heroes.filter(({ isAlive }) => isAlive);
  const lives = Object.fromEntries(living.map((member) => [placeOf(member), member.bloodvolume]));
  const team = living.map(({ hero }) => hero);
  return hurt(teamLedBy(player, BattleSide.EBattleSideAttack, team), lives);
}

/** Stores the heroes' remaining life after a fight. */
export function sufferFrom(record: FightRecord, heroes: readonly MazeHero[]): void {
  const lives = livesAfter(record, BattleSide.EBattleSideAttack);
  for (const member of heroes) if (member.isAlive) setLife(member, lives[placeOf(member)] ?? 0);
}

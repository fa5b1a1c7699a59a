import type { Pair } from '#config/column/columns';
import { HeroLO } from '#config/table/heroes';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { fightCap, heroAttributes } from '#rules/growth/heroAttributes';
import { heroSkills } from '#rules/growth/heroSkills';
import type { Role } from '../accounts/Account';
import type { Plain } from './handlers';

/** A hero as the server keeps it. */
export interface OwnHero {
  readonly uuid: string;
  code: number;
  level: number;
  section: number;
  /** Nothing before the first. */
  awakening?: number;
  /** The skin that he wears. */
  skin?: number;
  /** Nothing before its first level. */
  transform?: Transform;
  /** From 1; 0: not in the formation. */
  pos: number;
  /** Only in a numbered team. `uuid` is then that of the hero whose equipment he has. */
  gear?: TeamGear;
}

export interface Transform {
  readonly level: number;
  /** The talents that he has taken. */
  readonly talents: readonly number[];
}

/** What a member of a numbered team has there, whatever he wears otherwise. */
export interface TeamGear {
  /** Slot to code. */
  runes: Record<number, number>;
  /** Uuids, or nothing. */
  toy: string;
  magical: string;
}

/** Whose hero it is. Nobody needs to play the role: others fight against it, too. */
export interface Owner {
  readonly role: Role;
}

type Gift = (owner: Owner, hero: OwnHero) => Iterable<Pair>;
const gifts: Gift[] = [];

/**
 * Adds what a module gives to a hero, as the tables write it:
 * `addToHeroes((owner, hero) => gearAttributes(piecesOf(owner, hero.uuid)));`
 * His strength, what the client shows and every fight follow. Whoever changes it calls `heroesChanged`.
 */
export function addToHeroes(gift: Gift): void {
  gifts.push(gift);
}

type Lesson = (owner: Owner, hero: OwnHero) => Iterable<number>;
const lessons: Lesson[] = [];

/** Adds skills that a hero has by what he wears. */
export function teachHeroes(lesson: Lesson): void {
  lessons.push(lesson);
}

export const skillsOf = (owner: Owner, hero: OwnHero): number[] => [
  ...heroSkills(hero),
  ...lessons.flatMap((lesson) => [...lesson(owner, hero)]),
];

/** As the client sees it. */
export function heroInfo(owner: Owner, hero: OwnHero): Plain<Hero_GameDef_S2C> {
  const { uuid, code, level, section, awakening = 0, skin = 0, pos, transform } = hero;
  const attr = heroAttributes(
    hero,
    gifts.flatMap((gift) => [...gift(owner, hero)]),
  );
  return {
    uuid,
    code,
    level,
    sectionLevel: section,
    pos,
    attr,
    fightCap: fightCap(attr),
    starLevel: HeroLO.get(code)?.initStar ?? 0,
    awakeLevel: awakening,
    dermaCode: skin,
    transformLevel: transform?.level ?? 0,
    transformBuffList: [...(transform?.talents ?? [])],
    originalUuid: uuid,
    skillList: skillsOf(owner, hero).map((skill) => ({ code: skill })),
  };
}

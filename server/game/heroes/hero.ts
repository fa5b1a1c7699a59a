import type { Pair } from '#config/column/columns';
import { HeroLO } from '#config/table/heroes';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { fightCap, heroAttributes } from '#rules/growth/heroAttributes';
import { heroSkills } from '#rules/growth/heroSkills';
import type { Plain } from '../handlers';
import type { Owner } from '../part';

/** A player's hero as it is saved. */
export interface OwnHero {
  readonly uuid: string;
  code: number;
  level: number;
  section: number;
  /** Number of the last awakening, if any. */
  awakening?: number;
  /** Code of the skin that the hero wears. */
  skin?: number;
  transform?: Transform;
  /** Position in the main team, from 1; 0 for heroes who aren't in it. */
  pos: number;
  /** Set for members of a numbered team. `uuid` is then that of the hero whose equipment this one uses. */
  gear?: TeamGear;
}

export interface Transform {
  readonly level: number;
  /** Codes of the chosen talents. */
  readonly talents: readonly number[];
}

/** Gear of a member of a numbered team, which replaces what the hero wears. */
export interface TeamGear {
  /** Rune codes by slot. */
  runes: Record<number, number>;
  /** Uuid of the toy, or empty. */
  toy: string;
  /** Uuid of the magic artifact, or empty. */
  magical: string;
}

type AttributeSource = (owner: Owner, hero: OwnHero) => Iterable<Pair>;
const attributeSources: AttributeSource[] = [];

/**
 * Registers attributes that a module adds to heroes, as pairs of type and value:
 * `addToHeroes((owner, hero) => gearAttributes(piecesOf(owner, hero.uuid)));`
 * They count in every fight and for the hero's strength. The module calls `heroesChanged` when they change.
 */
export function addToHeroes(gift: AttributeSource): void {
  attributeSources.push(gift);
}

type SkillSource = (owner: Owner, hero: OwnHero) => Iterable<number>;
const skillSources: SkillSource[] = [];

/** Registers skills that heroes get from their gear. */
export function teachHeroes(lesson: SkillSource): void {
  skillSources.push(lesson);
}

export const skillsOf = (owner: Owner, hero: OwnHero): number[] => [
  ...heroSkills(hero),
  ...skillSources.flatMap((lesson) => [...lesson(owner, hero)]),
];

/** Converts a hero to its message, with attributes and skills from all sources. */
export function heroInfo(owner: Owner, hero: OwnHero): Plain<Hero_GameDef_S2C> {
  const { uuid, code, level, section, awakening = 0, skin = 0, pos, transform } = hero;
  const attr = heroAttributes(
    hero,
    attributeSources.flatMap((gift) => [...gift(owner, hero)]),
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

/** Total power of a team, by the messages of its heroes. */
export const powerOf = (team: readonly Plain<Hero_GameDef_S2C>[]): number =>
  team.reduce((sum, { fightCap = 0 }) => sum + Number(fightCap), 0);

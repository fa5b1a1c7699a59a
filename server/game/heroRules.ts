import { HeroLO, HeroSectionLO } from '#config/table/heroes';
import { readJson } from '#framework/runtime/readJson';
import { EAttrType_Battle_Enum as Attr } from '#proxy/proto/BattleProto';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { HeroProfessionType_Hero_Enum as Profession } from '#proxy/proto/HeroProto';
import type { Plain } from './handlers';

/** A hero as the server keeps it. */
export interface OwnHero {
  readonly uuid: string;
  code: number;
  level: number;
  section: number;
  /** From 1; 0: not in the formation. */
  pos: number;
}

type Pairs = readonly (readonly [type: number, value: number])[];

/** Tables hold flat attributes in hundredths, and bonuses in ten-thousandths. */
const [SCALE, WHOLE] = [100, 10000];
/** The bonus on an attribute has its number and this. */
const BONUS = 600;
const SKILLS = ['normalSkill', 'actSkill', 'posSkill1', 'posSkill2', 'posSkill3'] as const;

/** Who goes along from the start: one of the simplest of each. */
const COMPANIONS = [Profession.Warrior, Profession.Shooter, Profession.Assistor];

/** The codes of a new player's heroes, by their places. */
export function companions(): (number | undefined)[] {
  const simplest = HeroLO.store
    .getValues()
    .filter((row) => row.isShow)
    .sort((a, b) => a.color - b.color || a.initStar - b.initStar);
  return COMPANIONS.map((profession) => simplest.find((row) => row.profession === profession)?.code);
}

/** All attributes, by their numbers. */
export function attributesOf({ code, level, section }: OwnHero): Record<number, number> {
  const row = HeroLO.get(code);
  const bonuses = new Map<number, number>(readJson<Pairs>(HeroSectionLO.get(section)?.attr));
  const values: Record<number, number> = {};
  const add = (pairs: Pairs, times: number) => {
    for (const [type, value] of pairs) values[type] = (values[type] ?? 0) + value * times;
  };
  add(readJson<Pairs>(row?.baseAttr), 1);
  add(readJson<Pairs>(row?.upAttr), level - 1);
  for (const type of Object.keys(values).map(Number)) {
    values[type] = Math.round(values[type] * (1 + (bonuses.get(BONUS + type) ?? 0) / WHOLE));
  }
  return values;
}

/** The codes of the skills that a hero has by this section. */
export function skillsOf(code: number, section: number): number[] {
  const row = HeroLO.get(code);
  const unlocks = readJson<number[]>(row?.skillUnlock);
  return SKILLS.filter((_, slot) => section >= (unlocks[slot] ?? 0)).map((slot) => row?.[slot] ?? 0);
}

/** One number for how strong a fighter is. */
export function powerOf(attributes: Readonly<Record<number, number>>): number {
  const value = (type: Attr) => (attributes[type] ?? 0) / SCALE;
  return Math.round(value(Attr.Atk) + value(Attr.Life) / 7 + value(Attr.Defence) * 2 + value(Attr.Speed));
}

/** As the client sees it. */
export function heroInfo(hero: OwnHero): Plain<Hero_GameDef_S2C> {
  const { uuid, code, level, section, pos } = hero;
  const attr = attributesOf(hero);
  return {
    ...{ uuid, code, level, sectionLevel: section, pos, attr, fightCap: powerOf(attr) },
    starLevel: HeroLO.get(code)?.initStar ?? 0,
    originalUuid: uuid,
    skillList: skillsOf(code, section).map((skill) => ({ code: skill })),
  };
}

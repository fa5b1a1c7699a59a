import { HeroLO } from '#config/table/heroes';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { fightCap, heroAttributes } from '#rules/growth/heroAttributes';
import { heroSkills } from '#rules/growth/heroSkills';
import type { Plain } from './handlers';

/** A hero as the server keeps it. */
export interface OwnHero {
  readonly uuid: string;
  code: number;
  level: number;
  section: number;
  /** Nothing before the first. */
  awakening?: number;
  /** From 1; 0: not in the formation. */
  pos: number;
}

/** As the client sees it. */
export function heroInfo(hero: OwnHero): Plain<Hero_GameDef_S2C> {
  const { uuid, code, level, section, awakening = 0, pos } = hero;
  const attr = heroAttributes(hero);
  return {
    ...{ uuid, code, level, sectionLevel: section, pos, attr, fightCap: fightCap(attr) },
    starLevel: HeroLO.get(code)?.initStar ?? 0,
    awakeLevel: awakening,
    originalUuid: uuid,
    skillList: heroSkills(hero).map((skill) => ({ code: skill })),
  };
}

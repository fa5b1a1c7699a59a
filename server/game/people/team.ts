import { SBattleEntity_BattleDef_S2C, type SBattleTeam_BattleDef_S2C } from '#proxy/proto/BattleDefProto';
import { type BattleSide, FighterKind } from '#proxy/proto/BattleProto';
import { BaseInfo_GameDef_S2C, type Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { entityId, heroFighter, type TableFighter } from '#rules/fight/index';
import { inBattle } from '#rules/growth/heroAttributes';
import { teamOf } from '../battles/teams';
import type { Plain } from '../handlers';
import { heroInfo, powerOf } from '../heroes/hero';
import { teamFor } from '../heroes/numberedTeams';
import { battleSkills } from '../heroes/raiseSummoner';
import { summonerOf } from '../heroes/state';
import { wornSkin } from '../heroes/summonerSkins';
import { cardOf } from './card';
import type { Person } from './Person';

/** Position of the summoner in a team. */
const SUMMONER_POSITION = 99;

type HeroInfo = Plain<Hero_GameDef_S2C>;

/** A hero as a fighter, with the attributes and skills of its message. */
function fighterOf(side: BattleSide, hero: HeroInfo): TableFighter {
  const { code = 0, level = 1, sectionLevel: section = 0, awakeLevel: awakening, dermaCode: skin } = hero;
  return {
    ...heroFighter(entityId(side, hero.pos ?? 0), { code, level, section, awakening }),
    skin,
    attributes: inBattle(hero.attr as Record<number, number>),
    skills: Array.from(hero.skillList ?? [], (skill) => Number(skill.code)),
  };
}

/** A person's team for a feature; by default the main team. */
export function personTeam(side: BattleSide, person: Person, feature?: number): SBattleTeam_BattleDef_S2C {
  const heroes = teamFor(person, feature).map((hero) => heroInfo(person, hero));
  return teamLedBy(person, side, heroes);
}

/** A team of any heroes with a person's summoner. The team's power shows beside the person's name. */
export function teamLedBy(
  person: Person,
  side: BattleSide,
  heroes: readonly HeroInfo[],
): SBattleTeam_BattleDef_S2C {
  const card = Object.assign(new BaseInfo_GameDef_S2C(), cardOf(person), { fightCap: powerOf(heroes) });
  const fighters = heroes.map((hero) => fighterOf(side, hero));
  const team = teamOf(side, fighters, card);
  team.destiny = Object.assign(new SBattleEntity_BattleDef_S2C(), {
    entityId: entityId(side, SUMMONER_POSITION),
    type: FighterKind.Destiny,
    level: summonerOf(person).level,
    dermaCode: wornSkin(person),
    life: 1,
    lifeMax: 1,
  });
  team.destiny.skillIds.addAll(battleSkills(person));
  return team;
}

import { SBattleEntity_BattleDef_S2C, type SBattleTeam_BattleDef_S2C } from '#proxy/proto/BattleDefProto';
import { type BattleSide, FighterKind } from '#proxy/proto/BattleProto';
import { BaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { entityId, heroFighter, type TableFighter } from '#rules/fight/index';
import { inBattle } from '#rules/growth/heroAttributes';
import { teamOf } from '../battles/teams';
import { heroInfo, type OwnHero, powerOf, skillsOf } from '../heroes/hero';
import { teamFor } from '../heroes/numberedTeams';
import { battleSkills } from '../heroes/raiseSummoner';
import { summonerOf } from '../heroes/state';
import { wornSkin } from '../heroes/summonerSkins';
import { cardOf } from './card';
import type { Person } from './Person';

/** Position of the summoner in a team. */
const SUMMONER_POSITION = 99;

/** A person's hero as a fighter, with all its bonuses. */
export const fighterOf = (side: BattleSide, person: Person, hero: OwnHero): TableFighter => ({
  ...heroFighter(entityId(side, hero.pos), hero),
  skin: hero.skin,
  attributes: inBattle(heroInfo(person, hero).attr as Record<number, number>),
  skills: skillsOf(person, hero),
});

/** A person's team for a feature; by default the main team. */
export function personTeam(side: BattleSide, person: Person, feature?: number): SBattleTeam_BattleDef_S2C {
  const heroes = teamFor(person, feature);
  const fighters = heroes.map((hero) => fighterOf(side, person, hero));
  return teamLedBy(person, side, fighters, powerOf(person, heroes));
}

/** A team of any fighters with a person's summoner. `fightCap`: their total power, which shows beside the person's name. */
export function teamLedBy(
  person: Person,
  side: BattleSide,
  fighters: readonly TableFighter[],
  fightCap: number,
): SBattleTeam_BattleDef_S2C {
  const card = Object.assign(new BaseInfo_GameDef_S2C(), cardOf(person), { fightCap });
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

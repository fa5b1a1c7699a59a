import { SBattleEntity_BattleDef_S2C, SBattleTeam_BattleDef_S2C } from '#proxy/proto/BattleDefProto';
import {
  BattleEntityType_Battle_Enum as EntityKind,
  EBattleSide_Battle_Enum as Side,
} from '#proxy/proto/BattleProto';
import { BaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { enemiesOf, entityId, entityOf, heroFighter, type TableFighter } from '#rules/fight/index';
import { fightCap, heroAttributes, inBattle } from '#rules/growth/heroAttributes';
import type { Account, Role } from '../../accounts/Account';
import { cardOf } from '../card';
import { teamFor } from '../heroes/numberedTeams';
import { heroInfo, skillsOf } from '../heroRules';
import { robotHeroes, robotName } from '../robots';
import type { World } from '../World';

/** The summoner stands beside his heroes. */
const SUMMONER = 99;

/** The heroes who fight for a player in a feature, by default his main team, as strong as he sees them. */
export function playerTeam(
  side: Side,
  world: World,
  account: Account,
  role: Role,
  feature?: number,
): SBattleTeam_BattleDef_S2C {
  const { level = 1 } = (role.parts.Summoner ?? {}) as { level?: number };
  const fighters = teamFor({ role }, feature).map((hero) => ({
    ...heroFighter(entityId(side, hero.pos), hero),
    skin: hero.skin,
    attributes: inBattle(heroInfo({ role }, hero).attr as Record<number, number>),
    skills: skillsOf({ role }, hero),
  }));
  const team = teamOf(
    side,
    fighters,
    Object.assign(new BaseInfo_GameDef_S2C(), cardOf(world, account, role)),
  );
  team.destiny = Object.assign(new SBattleEntity_BattleDef_S2C(), {
    entityId: entityId(side, SUMMONER),
    type: EntityKind.Destiny,
    level,
    life: 1,
    lifeMax: 1,
  });
  return team;
}

/** Somebody to practise with, the same each time: so many heroes of a level. */
export function sampleTeam(side: Side, id: number, level: number, size: number): SBattleTeam_BattleDef_S2C {
  const heroes = robotHeroes(id, level, size);
  const card = Object.assign(new BaseInfo_GameDef_S2C(), {
    playerId: id,
    level,
    name: robotName(id),
    fightCap: heroes.reduce((sum, hero) => sum + fightCap(heroAttributes(hero)), 0),
  });
  const fighters = heroes.map((hero, i) => heroFighter(entityId(side, i + 1), hero));
  return teamOf(side, fighters, card);
}

/** Who waits in a round of the adventure. A boss stands in front of his helpers. */
export function enemyTeam(round: number, hasBoss = false): SBattleTeam_BattleDef_S2C {
  const team = Object.assign(new SBattleTeam_BattleDef_S2C(), { camp: Side.EBattleSideDefence });
  const kinds = hasBoss ? [EntityKind.Boss] : [];
  team.entities.addAll(enemiesOf(round).map((enemy, i) => entityOf(enemy, kinds[i] ?? EntityKind.Creep)));
  return team;
}

function teamOf(
  camp: Side,
  fighters: readonly TableFighter[],
  baseInfo: BaseInfo_GameDef_S2C,
): SBattleTeam_BattleDef_S2C {
  const team = Object.assign(new SBattleTeam_BattleDef_S2C(), {
    camp,
    baseInfo,
    playerId: baseInfo.playerId,
  });
  team.entities.addAll(fighters.map((fighter) => entityOf(fighter)));
  return team;
}

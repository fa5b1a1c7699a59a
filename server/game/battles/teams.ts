import { HeroLO } from '#config/table/heroes';
import { NameLO } from '#config/table/player';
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
import { heroInfo, type OwnHero } from '../heroRules';
import type { World } from '../World';

/** The summoner stands beside his heroes. */
const SUMMONER = 99;

/** The heroes whom a player has in his formation, as strong as he sees them. */
export function playerTeam(
  side: Side,
  world: World,
  account: Account,
  role: Role,
): SBattleTeam_BattleDef_S2C {
  // Their modules keep them; a role that has never been played has none.
  const { heroes = [] } = (role.parts.Hero ?? {}) as { heroes?: readonly OwnHero[] };
  const { level = 1 } = (role.parts.Summoner ?? {}) as { level?: number };
  const fighters = heroes
    .filter(({ pos }) => pos > 0)
    .map((hero) => ({
      ...heroFighter(entityId(side, hero.pos), hero),
      attributes: inBattle(heroInfo({ role }, hero).attr as Record<number, number>),
    }));
  const team = teamOf(
    side,
    fighters,
    Object.assign(new BaseInfo_GameDef_S2C(), cardOf(world, account, role)),
  );
  team.destiny = Object.assign(new SBattleEntity_BattleDef_S2C(), {
    ...{ entityId: entityId(side, SUMMONER), type: EntityKind.Destiny, level, life: 1, lifeMax: 1 },
  });
  return team;
}

/** Somebody to practise with, the same each time: so many heroes of a level. */
export function sampleTeam(side: Side, id: number, level: number, size: number): SBattleTeam_BattleDef_S2C {
  const known = HeroLO.store.getValues().filter(({ isShow, initStar }) => isShow && initStar === 1);
  const heroes = Array.from({ length: size }, (_, i) => {
    const { code } = known[(id * 7 + i * 13) % known.length];
    return { code, level, section: 0 };
  });
  const names = NameLO.store.getValues();
  const card = Object.assign(new BaseInfo_GameDef_S2C(), {
    playerId: id,
    level,
    name: `${names[id % names.length]?.adjective ?? ''}${names[(id * 5) % names.length]?.noun ?? ''}`,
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

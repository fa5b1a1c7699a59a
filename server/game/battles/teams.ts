import { SBattleTeam_BattleDef_S2C } from '#proxy/proto/BattleDefProto';
import { BattleSide, FighterKind } from '#proxy/proto/BattleProto';
import type { BaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import {
  type CreepRow,
  doublesOf,
  enemiesOf,
  entityOf,
  type FightRecord,
  fighterOf,
  placeOf,
  sideOf,
  type TableFighter,
} from '#rules/fight/index';

/** Whom a row of any mode's table lines up. `lives`: what earlier fights have left of them. */
export function enemyTeam(row: CreepRow | undefined, lives?: Lives): SBattleTeam_BattleDef_S2C {
  const team = Object.assign(new SBattleTeam_BattleDef_S2C(), { camp: BattleSide.EBattleSideDefence });
  team.entities.addAll(
    enemiesOf(row).map((enemy) => entityOf(enemy, enemy.isBoss ? FighterKind.Boss : FighterKind.Creep)),
  );
  return hurt(team, lives);
}

/** The lives of a team by its places. Who isn't named is unhurt. */
export type Lives = Readonly<Record<number, number>>;

/** Lets a team come as earlier fights have left it: hurt, and without the fallen. */
export function hurt(team: SBattleTeam_BattleDef_S2C, lives: Lives = {}): SBattleTeam_BattleDef_S2C {
  const standing = [...team.entities].filter((entity) => {
    entity.life = Math.min(entity.lifeMax, lives[placeOf(entity.entityId)] ?? entity.life);
    return entity.life > 0;
  });
  team.entities.clear();
  team.entities.addAll(standing);
  return team;
}

/** What a fight has left of a team, to be kept until the next. */
export function livesAfter({ entityResults }: FightRecord, side: BattleSide): Lives {
  const own = entityResults.filter(({ entityId }) => sideOf(entityId) === side);
  return Object.fromEntries(own.map(({ entityId, life }) => [placeOf(entityId), life]));
}

/** Before a battle begins: whom a team can call waits unseen. */
export function addCalled({ entities }: SBattleTeam_BattleDef_S2C): void {
  const fighters = Array.from(entities, (entity): TableFighter => {
    const { code, level, sectionLevel: section, dermaCode: skin } = entity;
    return { ...fighterOf(entity), code, level, section, skin };
  });
  entities.addAll(doublesOf(fighters).map((double) => entityOf(double, FighterKind.CallEntity)));
}

/** Fighters, led by somebody. */
export function teamOf(
  camp: BattleSide,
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

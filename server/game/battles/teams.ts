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

/** The enemies of a row of any mode's table. */
export function enemyTeam(row: CreepRow | undefined): SBattleTeam_BattleDef_S2C {
  const team = Object.assign(new SBattleTeam_BattleDef_S2C(), { camp: BattleSide.EBattleSideDefence });
  team.entities.addAll(
    enemiesOf(row).map((enemy) => entityOf(enemy, enemy.isBoss ? FighterKind.Boss : FighterKind.Creep)),
  );
  return team;
}

/** Remaining lives by position in the team. Fighters without an entry are unhurt. */
export type Lives = Readonly<Record<number, number>>;

/** Applies the lives left by earlier fights to a team, and removes the fallen. */
export function hurt(team: SBattleTeam_BattleDef_S2C, lives: Lives): SBattleTeam_BattleDef_S2C {
  const standing = [...team.entities].filter((entity) => {
    entity.life = Math.min(entity.lifeMax, lives[placeOf(entity.entityId)] ?? entity.life);
    return entity.life > 0;
  });
  team.entities.clear();
  team.entities.addAll(standing);
  return team;
}

/** Lives of a side after a fight, for `hurt` in the next one. */
export function livesAfter({ entityResults }: FightRecord, side: BattleSide): Lives {
  const results = entityResults.filter(({ entityId }) => sideOf(entityId) === side);
  return Object.fromEntries(results.map(({ entityId, life }) => [placeOf(entityId), life]));
}

/** Adds the fighters that a team's skills can summon; they stay hidden until then. */
export function addCalled({ entities }: SBattleTeam_BattleDef_S2C): void {
  const fighters = Array.from(entities, (entity): TableFighter => {
    const { code, level, sectionLevel: section, dermaCode: skin } = entity;
    return { ...fighterOf(entity), code, level, section, skin };
  });
  entities.addAll(doublesOf(fighters).map((double) => entityOf(double, FighterKind.CallEntity)));
}

/** Builds a team of fighters under a leader's name. */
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

import type { SBattleTeam_BattleDef_S2C } from '#proxy/proto/BattleDefProto';
import { FighterKind } from '#proxy/proto/BattleProto';
import type { BattleVo } from '../vos/BattleVo';

/** Damage and healing of one fighter in a battle, with the maximum values of its team. */
export interface BattleStatisticsItemVo {
  /** Index among the team's fighters in the record; the summoner comes last. */
  readonly index: number;
  readonly entityId: number;
  /** 0 for the summoner. */
  readonly heroCode: number;
  readonly heroLevel: number;
  readonly dermaCode: number;
  readonly totalHurt: number;
  readonly totalCure: number;
  readonly totalInjury: number;
  readonly maxHurt: number;
  readonly maxCure: number;
  readonly maxInjury: number;
}

const DEFAULT_SUMMONER = 10001;

/** Rows for the fighters of a team, in the order of their places. */
export function statisticsRows(
  { entities, destiny }: SBattleTeam_BattleDef_S2C,
  results: BattleVo['entityResults'],
): BattleStatisticsItemVo[] {
  const hasFought = (id: number) =>
    results.some(({ entityId, totalHurt, totalInjury }) => entityId === id && totalHurt + totalInjury > 0);
  // Leaves out fighters that could have been summoned, but weren't.
  const present = entities.filter(
    ({ entityId, type }) => type !== FighterKind.CallEntity || hasFought(entityId),
  );
  const fighters = present.map(({ entityId, code, level, dermaCode }) => ({
    entityId,
    heroCode: code,
    heroLevel: level,
    dermaCode,
  }));
  if (destiny) {
    const { entityId, level, dermaCode } = destiny;
    const looks = dermaCode > 0 ? dermaCode : DEFAULT_SUMMONER;
    fighters.push({ entityId, heroCode: 0, heroLevel: level, dermaCode: looks });
  }
  const rows = fighters.map((fighter, index) => {
    const result = results.find(({ entityId }) => entityId === fighter.entityId);
    const { totalHurt = 0, totalCure = 0, totalInjury = 0 } = result ?? {};
    return { ...fighter, index, totalHurt, totalCure, totalInjury };
  });
  const maximums = {
    maxHurt: Math.max(0, ...rows.map(({ totalHurt }) => totalHurt)),
    maxCure: Math.max(0, ...rows.map(({ totalCure }) => totalCure)),
    maxInjury: Math.max(0, ...rows.map(({ totalInjury }) => totalInjury)),
  };
  return rows.map((row) => ({ ...row, ...maximums })).sort((a, b) => a.entityId - b.entityId);
}

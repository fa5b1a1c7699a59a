import type { TableClass } from '#config/row/Table';
import * as t from '#config/tables';
import { rowsOf } from './readRows';

/** Columns that count up by one, beginning with `first`: over all rows, or for each value of the `code` column. */
const ladders: readonly (readonly [TableClass, level: string, first: number, code?: string])[] = [
  [t.HangUpLO, 'id', 1],
  [t.HangUpChapterLO, 'id', 1],
  [t.PlayerLevelUpgradeLO, 'level', 1],
  [t.HeroUpgradeCostsLO, 'level', 1],
  [t.HeroSectionLO, 'id', 1],
  [t.HeroAwakeLO, 'awakeLevel', 1, 'subType'],
  [t.SummonerUpGradeLO, 'level', 1],
  [t.SummonerUpSectionLO, 'section', 0],
  [t.SummonerDestinyLO, 'code', 1],
  [t.EquipUpgradeCostsLO, 'level', 1, 'code'],
  [t.EquipUpsectionCostsLO, 'section', 1, 'code'],
  [t.HeroArtifactLO, 'sectionLevel', 1, 'subType'],
  [t.RuneLO, 'level', 1, 'type'],
  [t.RuneUnlockLO, 'pos', 1],
  [t.CrystalTowerLO, 'code', 1],
  [t.CrystalTowerTargetLO, 'id', 1],
  [t.SecondAchievementLevelLO, 'level', 1],
  [t.VipUpgradeLO, 'level', 0],
  [t.PublicBuyCostLO, 'num', 1, 'type'],
];

/** Levels that are missing or stand in the wrong place. */
export function gapsInLadders(): string[] {
  return ladders.flatMap(([table, level, first, code]) => {
    const next = new Map<unknown, number>();
    return rowsOf(table).flatMap((row) => {
      const owner = code && row[code];
      const expected = next.get(owner) ?? first;
      next.set(owner, Number(row[level]) + 1);
      if (row[level] === expected) return [];
      return [
        `${table.name}: ${level} ${row[level]}${code ? ` of ${code} ${owner}` : ''} comes where ${expected} should`,
      ];
    });
  });
}

import { CanyonLO } from '#config/table/dungeons';
import { nextBossWave } from '#rules/canyon/waves';
import { enemiesOf } from '#rules/fight/index';

export interface CanyonBoss {
  readonly wave: number;
  /** Code of the hero whose looks the boss has. */
  readonly hero: number;
  readonly icon: string;
}

/** The first boss from a wave on. */
export function nextBoss(wave: number): CanyonBoss | undefined {
  const bossWave = nextBossWave(wave);
  const row = bossWave ? CanyonLO.get(bossWave) : undefined;
  if (!row) return undefined;
  return { wave: row.id, hero: enemiesOf(row)[0]?.code ?? 0, icon: `trial_boss/ui/ui/${row.avatar}` };
}

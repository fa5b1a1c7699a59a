import { ConstLO } from '#config/table/ConstLO';
import { isPastSection } from '#module/hero/isPastSection';

/** Whether battle skills are shown already. The player can arrange them only later. */
export const showsBattleSkills = (): boolean =>
  isPastSection(Number(ConstLO.get('DestinyShowUnlock')?.constValue ?? 0));

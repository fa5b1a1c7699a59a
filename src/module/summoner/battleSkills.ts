import { ConstLO } from '#config/table/ConstLO';
import { isPastSection } from '#module/hero/isPastSection';

/** The summoner's battle skills show before the player may arrange them. */
export const showsBattleSkills = (): boolean =>
  isPastSection(Number(ConstLO.get('DestinyShowUnlock')?.constValue ?? 0));

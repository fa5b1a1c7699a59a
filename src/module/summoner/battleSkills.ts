import { constNumber } from '#config/constants';
import { isPastSection } from '#module/hero/isPastSection';

/** Whether battle skills are shown already. The player can arrange them only later. */
export const showsBattleSkills = (): boolean => isPastSection(constNumber('DestinyShowUnlock'));

import type { SkillBaseLO } from '#config/table/skills';
import { ESkillActionType_Battle_Enum } from '#proxy/proto/BattleProto';
import { i18n } from '#runtime/i18n';

export const typeOfSkill = ({ action }: SkillBaseLO): string =>
  action === ESkillActionType_Battle_Enum.Action ? i18n('主动') : i18n('被动');

import type { SkillBaseLO } from '#config/table/skills';
import { i18n } from '#framework/runtime/i18n';
import { ESkillActionType_Battle_Enum } from '#proxy/proto/BattleProto';

export const typeOfSkill = ({ action }: SkillBaseLO): string =>
  action === ESkillActionType_Battle_Enum.Action ? i18n('主动') : i18n('被动');

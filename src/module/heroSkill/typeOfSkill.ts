import type { SkillBaseLO } from '#config/table/skills';
import { SkillActionType } from '#proxy/proto/BattleProto';
import { i18n } from '#runtime/i18n';

export const typeOfSkill = ({ action }: SkillBaseLO): string =>
  action === SkillActionType.Action ? i18n('主动') : i18n('被动');

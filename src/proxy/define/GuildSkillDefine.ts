import * as GuildSkillProto from '../proto/GuildSkillProto';
import { schemasOf } from './schemasOf';

export const GuildSkillDefine = schemasOf(GuildSkillProto);

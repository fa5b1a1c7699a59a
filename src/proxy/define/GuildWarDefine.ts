import * as GuildWarProto from '../proto/GuildWarProto';
import { schemasOf } from './schemasOf';

export const GuildWarDefine = schemasOf(GuildWarProto);

import * as GuildProto from '../proto/GuildProto';
import { schemasOf } from './schemasOf';

export const GuildDefine = schemasOf(GuildProto);

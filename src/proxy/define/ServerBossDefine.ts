import * as ServerBossProto from '../proto/ServerBossProto';
import { schemasOf } from './schemasOf';

export const ServerBossDefine = schemasOf(ServerBossProto);

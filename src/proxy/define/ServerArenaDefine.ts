import * as ServerArenaProto from '../proto/ServerArenaProto';
import { schemasOf } from './schemasOf';

export const ServerArenaDefine = schemasOf(ServerArenaProto);

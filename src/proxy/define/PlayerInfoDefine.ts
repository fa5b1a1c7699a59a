import * as PlayerInfoProto from '../proto/PlayerInfoProto';
import { schemasOf } from './schemasOf';

export const PlayerInfoDefine = schemasOf(PlayerInfoProto);

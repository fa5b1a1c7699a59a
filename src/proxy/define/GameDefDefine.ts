import * as GameDefProto from '../proto/GameDefProto';
import { schemasOf } from './schemasOf';

export const GameDefDefine = schemasOf(GameDefProto);

import * as BattleDefProto from '../proto/BattleDefProto';
import { schemasOf } from './schemasOf';

export const BattleDefDefine = schemasOf(BattleDefProto);

import * as BattleProto from '../proto/BattleProto';
import { schemasOf } from './schemasOf';

export const BattleDefine = schemasOf(BattleProto);

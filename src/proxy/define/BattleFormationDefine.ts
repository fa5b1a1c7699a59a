import * as BattleFormationProto from '../proto/BattleFormationProto';
import { schemasOf } from './schemasOf';

export const BattleFormationDefine = schemasOf(BattleFormationProto);

import * as EquipProto from '../proto/EquipProto';
import { schemasOf } from './schemasOf';

export const EquipDefine = schemasOf(EquipProto);

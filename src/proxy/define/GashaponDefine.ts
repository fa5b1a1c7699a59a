import * as GashaponProto from '../proto/GashaponProto';
import { schemasOf } from './schemasOf';

export const GashaponDefine = schemasOf(GashaponProto);

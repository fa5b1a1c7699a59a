import * as HeroDermaProto from '../proto/HeroDermaProto';
import { schemasOf } from './schemasOf';

export const HeroDermaDefine = schemasOf(HeroDermaProto);

import * as HangUpSystemProto from '../proto/HangUpSystemProto';
import { schemasOf } from './schemasOf';

export const HangUpSystemDefine = schemasOf(HangUpSystemProto);

import * as RuneProto from '../proto/RuneProto';
import { schemasOf } from './schemasOf';

export const RuneDefine = schemasOf(RuneProto);

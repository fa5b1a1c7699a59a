import * as DecomposeProto from '../proto/DecomposeProto';
import { schemasOf } from './schemasOf';

export const DecomposeDefine = schemasOf(DecomposeProto);

import * as BagProto from '../proto/BagProto';
import { schemasOf } from './schemasOf';

export const BagDefine = schemasOf(BagProto);

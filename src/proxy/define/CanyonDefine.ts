import * as CanyonProto from '../proto/CanyonProto';
import { schemasOf } from './schemasOf';

export const CanyonDefine = schemasOf(CanyonProto);

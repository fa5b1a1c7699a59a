import * as ReplacementProto from '../proto/ReplacementProto';
import { schemasOf } from './schemasOf';

export const ReplacementDefine = schemasOf(ReplacementProto);

import * as QualifyingProto from '../proto/QualifyingProto';
import { schemasOf } from './schemasOf';

export const QualifyingDefine = schemasOf(QualifyingProto);

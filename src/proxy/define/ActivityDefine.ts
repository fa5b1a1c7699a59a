import * as ActivityProto from '../proto/ActivityProto';
import { schemasOf } from './schemasOf';

export const ActivityDefine = schemasOf(ActivityProto);

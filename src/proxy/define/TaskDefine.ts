import * as TaskProto from '../proto/TaskProto';
import { schemasOf } from './schemasOf';

export const TaskDefine = schemasOf(TaskProto);

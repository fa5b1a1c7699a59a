import * as TestProto from '../proto/TestProto';
import { schemasOf } from './schemasOf';

export const TestDefine = schemasOf(TestProto);

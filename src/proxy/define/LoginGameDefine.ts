import * as LoginGameProto from '../proto/LoginGameProto';
import { schemasOf } from './schemasOf';

export const LoginGameDefine = schemasOf(LoginGameProto);

import * as LoginProto from '../proto/LoginProto';
import { schemasOf } from './schemasOf';

export const LoginDefine = schemasOf(LoginProto);

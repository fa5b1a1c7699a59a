import * as TouchGoldHandProto from '../proto/TouchGoldHandProto';
import { schemasOf } from './schemasOf';

export const TouchGoldHandDefine = schemasOf(TouchGoldHandProto);

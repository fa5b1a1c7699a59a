import * as MagicalProto from '../proto/MagicalProto';
import { schemasOf } from './schemasOf';

export const MagicalDefine = schemasOf(MagicalProto);

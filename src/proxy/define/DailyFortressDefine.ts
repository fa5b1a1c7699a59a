import * as DailyFortressProto from '../proto/DailyFortressProto';
import { schemasOf } from './schemasOf';

export const DailyFortressDefine = schemasOf(DailyFortressProto);

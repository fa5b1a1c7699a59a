import * as TrialBossProto from '../proto/TrialBossProto';
import { schemasOf } from './schemasOf';

export const TrialBossDefine = schemasOf(TrialBossProto);

import * as TeamExpeditionProto from '../proto/TeamExpeditionProto';
import { schemasOf } from './schemasOf';

export const TeamExpeditionDefine = schemasOf(TeamExpeditionProto);

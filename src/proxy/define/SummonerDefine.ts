import * as SummonerProto from '../proto/SummonerProto';
import { schemasOf } from './schemasOf';

export const SummonerDefine = schemasOf(SummonerProto);

import * as SummonerDermaProto from '../proto/SummonerDermaProto';
import { schemasOf } from './schemasOf';

export const SummonerDermaDefine = schemasOf(SummonerDermaProto);

import * as RankingProto from '../proto/RankingProto';
import { schemasOf } from './schemasOf';

export const RankingDefine = schemasOf(RankingProto);

import * as ChampionProto from '../proto/ChampionProto';
import { schemasOf } from './schemasOf';

export const ChampionDefine = schemasOf(ChampionProto);

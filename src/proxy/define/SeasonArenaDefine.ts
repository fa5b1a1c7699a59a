import * as SeasonArenaProto from '../proto/SeasonArenaProto';
import { schemasOf } from './schemasOf';

export const SeasonArenaDefine = schemasOf(SeasonArenaProto);

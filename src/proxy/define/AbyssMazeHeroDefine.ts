import * as AbyssMazeHeroProto from '../proto/AbyssMazeHeroProto';
import { schemasOf } from './schemasOf';

export const AbyssMazeHeroDefine = schemasOf(AbyssMazeHeroProto);

import * as AbyssMazeProto from '../proto/AbyssMazeProto';
import { schemasOf } from './schemasOf';

export const AbyssMazeDefine = schemasOf(AbyssMazeProto);

import * as TransformHeroProto from '../proto/TransformHeroProto';
import { schemasOf } from './schemasOf';

export const TransformHeroDefine = schemasOf(TransformHeroProto);

import * as HeroProto from '../proto/HeroProto';
import { schemasOf } from './schemasOf';

export const HeroDefine = schemasOf(HeroProto);

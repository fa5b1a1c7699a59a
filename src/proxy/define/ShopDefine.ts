import * as ShopProto from '../proto/ShopProto';
import { schemasOf } from './schemasOf';

export const ShopDefine = schemasOf(ShopProto);

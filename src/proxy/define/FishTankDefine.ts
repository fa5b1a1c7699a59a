import * as FishTankProto from '../proto/FishTankProto';
import { schemasOf } from './schemasOf';

export const FishTankDefine = schemasOf(FishTankProto);

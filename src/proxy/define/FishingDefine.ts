import * as FishingProto from '../proto/FishingProto';
import { schemasOf } from './schemasOf';

export const FishingDefine = schemasOf(FishingProto);

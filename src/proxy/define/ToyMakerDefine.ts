import * as ToyMakerProto from '../proto/ToyMakerProto';
import { schemasOf } from './schemasOf';

export const ToyMakerDefine = schemasOf(ToyMakerProto);

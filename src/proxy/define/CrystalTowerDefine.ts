import * as CrystalTowerProto from '../proto/CrystalTowerProto';
import { schemasOf } from './schemasOf';

export const CrystalTowerDefine = schemasOf(CrystalTowerProto);

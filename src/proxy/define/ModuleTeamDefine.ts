import * as ModuleTeamProto from '../proto/ModuleTeamProto';
import { schemasOf } from './schemasOf';

export const ModuleTeamDefine = schemasOf(ModuleTeamProto);

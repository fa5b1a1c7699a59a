import * as ModuleTeamProto from '#proxy/proto/ModuleTeamProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** The teams that single features keep. */
export class ModuleTeamProxy extends proxyOf(ModuleTeamProto) {
  static get Ins(): ModuleTeamProxy {
    return single(ModuleTeamProxy);
  }
}

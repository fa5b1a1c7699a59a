import * as ModuleTeamProto from '#proxy/proto/ModuleTeamProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** The teams that features keep apart from the main team. */
export class ModuleTeamProxy extends proxyOf(ModuleTeamProto) {
  static get Ins(): ModuleTeamProxy {
    return single(ModuleTeamProxy);
  }
}

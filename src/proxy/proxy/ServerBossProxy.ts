import * as ServerBossProto from '#proxy/proto/ServerBossProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** The world boss. */
export class ServerBossProxy extends proxyOf(ServerBossProto) {
  static get Ins(): ServerBossProxy {
    return single(ServerBossProxy);
  }
}

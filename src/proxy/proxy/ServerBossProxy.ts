import { single } from '#framework/runtime/single';
import * as ServerBossProto from '#proxy/proto/ServerBossProto';
import { proxyOf } from './BaseProxy';

/** The world boss. */
export class ServerBossProxy extends proxyOf(ServerBossProto) {
  static get Ins(): ServerBossProxy {
    return single(ServerBossProxy);
  }
}

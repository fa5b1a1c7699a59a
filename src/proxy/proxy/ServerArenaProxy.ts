import { single } from '#framework/runtime/single';
import * as ServerArenaProto from '#proxy/proto/ServerArenaProto';
import { proxyOf } from './BaseProxy';

/** The arena that several servers share. */
export class ServerArenaProxy extends proxyOf(ServerArenaProto) {
  static get Ins(): ServerArenaProxy {
    return single(ServerArenaProxy);
  }
}

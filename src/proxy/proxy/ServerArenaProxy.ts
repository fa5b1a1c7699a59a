import * as ServerArenaProto from '#proxy/proto/ServerArenaProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** The arena that several servers share. */
export class ServerArenaProxy extends proxyOf(ServerArenaProto) {
  static get Ins(): ServerArenaProxy {
    return single(ServerArenaProxy);
  }
}

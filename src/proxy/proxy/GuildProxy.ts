import * as GuildProto from '#proxy/proto/GuildProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** Guilds and their members. */
export class GuildProxy extends proxyOf(GuildProto) {
  static get Ins(): GuildProxy {
    return single(GuildProxy);
  }
}

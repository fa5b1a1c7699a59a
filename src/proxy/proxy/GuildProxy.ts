import { single } from '#framework/runtime/single';
import * as GuildProto from '#proxy/proto/GuildProto';
import { proxyOf } from './BaseProxy';

/** Guilds and who belongs to them. */
export class GuildProxy extends proxyOf(GuildProto) {
  static get Ins(): GuildProxy {
    return single(GuildProxy);
  }
}

import * as GuildWarProto from '#proxy/proto/GuildWarProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** The war between guilds. */
export class GuildWarProxy extends proxyOf(GuildWarProto, {
  // Players can sign up only once a round, and for a short time.
  repeatable: ['EnrollR'],
}) {
  static get Ins(): GuildWarProxy {
    return single(GuildWarProxy);
  }
}

import * as GuildSkillProto from '#proxy/proto/GuildSkillProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** Skills that guild members learn for their heroes. */
export class GuildSkillProxy extends proxyOf(GuildSkillProto) {
  static get Ins(): GuildSkillProxy {
    return single(GuildSkillProxy);
  }
}

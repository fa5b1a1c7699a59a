import { single } from '#framework/runtime/single';
import * as GuildSkillProto from '#proxy/proto/GuildSkillProto';
import { proxyOf } from './BaseProxy';

/** What guild members learn for their heroes. */
export class GuildSkillProxy extends proxyOf(GuildSkillProto) {
  static get Ins(): GuildSkillProxy {
    return single(GuildSkillProxy);
  }
}

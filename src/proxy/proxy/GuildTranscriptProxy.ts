import * as GuildTranscriptProto from '#proxy/proto/GuildTranscriptProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** The bosses that a guild fights together. */
export class GuildTranscriptProxy extends proxyOf(GuildTranscriptProto) {
  static get Ins(): GuildTranscriptProxy {
    return single(GuildTranscriptProxy);
  }
}

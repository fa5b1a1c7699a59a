import * as TeamExpeditionProto from '#proxy/proto/TeamExpeditionProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** Expeditions in teams, which the client doesn't support yet. */
export class TeamExpeditionProxy extends proxyOf(TeamExpeditionProto) {
  static get Ins(): TeamExpeditionProxy {
    return single(TeamExpeditionProxy);
  }
}

import * as ActivityProto from '#proxy/proto/ActivityProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** The activities and the player's data in each. */
export class ActivityProxy extends proxyOf(ActivityProto) {
  static get Ins(): ActivityProxy {
    return single(ActivityProxy);
  }
}

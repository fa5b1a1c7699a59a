import { single } from '#framework/runtime/single';
import * as ActivityProto from '#proxy/proto/ActivityProto';
import { proxyOf } from './BaseProxy';

/** The activities and the player's part in each. */
export class ActivityProxy extends proxyOf(ActivityProto) {
  static get Ins(): ActivityProxy {
    return single(ActivityProxy);
  }
}

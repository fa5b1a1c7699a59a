import { single } from '#framework/runtime/single';
import * as TouchGoldHandProto from '#proxy/proto/TouchGoldHandProto';
import { proxyOf } from './BaseProxy';

/** Daily exchanges that bring gold. */
export class TouchGoldHandProxy extends proxyOf(TouchGoldHandProto) {
  static get Ins(): TouchGoldHandProxy {
    return single(TouchGoldHandProxy);
  }
}

import * as TouchGoldHandProto from '#proxy/proto/TouchGoldHandProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** Daily exchanges that bring gold. */
export class TouchGoldHandProxy extends proxyOf(TouchGoldHandProto) {
  static get Ins(): TouchGoldHandProxy {
    return single(TouchGoldHandProxy);
  }
}

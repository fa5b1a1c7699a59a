import { single } from '#framework/runtime/single';
import * as TransformHeroProto from '#proxy/proto/TransformHeroProto';
import { proxyOf } from './BaseProxy';

/** The transform of heroes. */
export class TransformHeroProxy extends proxyOf(TransformHeroProto) {
  static get Ins(): TransformHeroProxy {
    return single(TransformHeroProxy);
  }
}

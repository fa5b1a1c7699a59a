import * as TransformHeroProto from '#proxy/proto/TransformHeroProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** The transform of heroes. */
export class TransformHeroProxy extends proxyOf(TransformHeroProto) {
  static get Ins(): TransformHeroProxy {
    return single(TransformHeroProxy);
  }
}

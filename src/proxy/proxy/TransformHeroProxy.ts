import * as TransformHeroProto from '#proxy/proto/TransformHeroProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** The transform of heroes. */
export class TransformHeroProxy extends proxyOf(TransformHeroProto, {
  // Claims for advertisements are repeated only if they haven't counted.
  repeatable: ['ReduceTransformTimeByADR'],
}) {
  static get Ins(): TransformHeroProxy {
    return single(TransformHeroProxy);
  }
}

import { single } from '#framework/runtime/single';
import * as RankingProto from '#proxy/proto/RankingProto';
import { proxyOf } from './BaseProxy';

/** Ranked lists. */
export class RankingProxy extends proxyOf(RankingProto, { ownErrors: ['GetCommonRankR'] }) {
  static get Ins(): RankingProxy {
    return single(RankingProxy);
  }
}

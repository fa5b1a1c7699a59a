import * as RankingProto from '#proxy/proto/RankingProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** Ranked lists. */
export class RankingProxy extends proxyOf(RankingProto, { ownErrors: ['GetCommonRankR'] }) {
  static get Ins(): RankingProxy {
    return single(RankingProxy);
  }
}

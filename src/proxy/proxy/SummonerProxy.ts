import * as SummonerProto from '#proxy/proto/SummonerProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** The player's own fighter. */
export class SummonerProxy extends proxyOf(SummonerProto, {
  shownErrors: ['UpGradeSummonerR'],
  bareCallback: ['UpSectionSummonerR'],
  rapid: ['UpGradeSummonerR'],
  repeatable: ['ChangeDestinyFormationR'],
}) {
  static get Ins(): SummonerProxy {
    return single(SummonerProxy);
  }
}

import * as HangUpSystemProto from '#proxy/proto/HangUpSystemProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** The endless battle of the adventure, and its idle earnings. */
export class HangUpSystemProxy extends proxyOf(HangUpSystemProto, {
  // The adventure goes on by itself.
  repeatable: ['ChallengeR', 'DealBattleResultR', 'RequestStartTurretR', 'RequestStopTurretR'],
}) {
  static get Ins(): HangUpSystemProxy {
    return single(HangUpSystemProxy);
  }
}

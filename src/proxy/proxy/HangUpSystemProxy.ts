import * as HangUpSystemProto from '#proxy/proto/HangUpSystemProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** The endless battle of the adventure, and its idle earnings. */
export class HangUpSystemProxy extends proxyOf(HangUpSystemProto, {
  // The adventure goes on by itself, and claims for advertisements are repeated only if they haven't counted.
  repeatable: [
    'ChallengeR',
    'DealBattleResultR',
    'RequestStartTurretR',
    'RequestStopTurretR',
    'GetADHangUpRewardsR',
  ],
}) {
  static get Ins(): HangUpSystemProxy {
    return single(HangUpSystemProxy);
  }
}

import * as HangUpSystemProto from '#proxy/proto/HangUpSystemProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** The endless battle of the adventure, and its idle earnings. */
export class HangUpSystemProxy extends proxyOf(HangUpSystemProto, {
  // The adventure goes on by itself. Claims for advertisements are repeated only if they haven't counted, and an
  // invited guest counts once.
  repeatable: [
    'ChallengeR',
    'DealBattleResultR',
    'RequestStartTurretR',
    'RequestStopTurretR',
    'GetADHangUpRewardsR',
    'ClickWeChatHangUpLinkR',
  ],
}) {
  static get Ins(): HangUpSystemProxy {
    return single(HangUpSystemProxy);
  }
}

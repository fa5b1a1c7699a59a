import { Protocol } from '#proxy/define/Protocol';
import * as LoginGameProto from '#proxy/proto/LoginGameProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** Logs in to the game server, synchronises the clock, and fetches the data that the game needs at the start. */
export class LoginGameProxy extends proxyOf(LoginGameProto, {
  ownErrors: ['LoginGameR', 'GetLoginGameCommonInfoR'],
  repeatable: ['LoginGameR', 'SetGuideInfoR'],
  rapid: ['SetGuideInfoR'],
}) {
  static get Ins(): LoginGameProxy {
    return single(LoginGameProxy);
  }

  /** The command of the game login's reply. */
  readonly loginReply = Protocol.infoOf(LoginGameProto.LoginGameR_LoginGame_S2C).cmd;
}

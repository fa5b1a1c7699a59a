import { Protocol } from '#proxy/define/Protocol';
import * as LoginGameProto from '#proxy/proto/LoginGameProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** Enters the game server, keeps its clock, and fetches what the game begins with. */
export class LoginGameProxy extends proxyOf(LoginGameProto, {
  ownErrors: ['LoginGameR', 'GetLoginGameCommonInfoR'],
}) {
  static get Ins(): LoginGameProxy {
    return single(LoginGameProxy);
  }

  /** The command of the game login's reply. */
  readonly loginReply = Protocol.infoOf(LoginGameProto.LoginGameR_LoginGame_S2C).cmd;
}

import { Protocol } from '#proxy/define/Protocol';
import * as LoginProto from '#proxy/proto/LoginProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** Talks to the login server. */
export class LoginProxy extends proxyOf(LoginProto, { ownErrors: ['LoginR'], repeatable: ['LoginR'] }) {
  static get Ins(): LoginProxy {
    return single(LoginProxy);
  }

  /** The command of the login's reply. */
  readonly loginReply = Protocol.infoOf(LoginProto.LoginR_Login_S2C).cmd;
}

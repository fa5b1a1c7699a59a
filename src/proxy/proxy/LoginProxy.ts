import * as LoginProto from '#proxy/proto/LoginProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** Talks to the login server. */
export class LoginProxy extends proxyOf(LoginProto, { ownErrors: ['LoginR'], repeatable: ['LoginR'] }) {
  static get Ins(): LoginProxy {
    return single(LoginProxy);
  }
}

import { single } from '#framework/runtime/single';
import * as MailProto from '#proxy/proto/MailProto';
import { proxyOf } from './BaseProxy';

/** The mailbox. */
export class MailProxy extends proxyOf(MailProto) {
  static get Ins(): MailProxy {
    return single(MailProxy);
  }
}

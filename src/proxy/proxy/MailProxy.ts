import * as MailProto from '#proxy/proto/MailProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** The mailbox. */
export class MailProxy extends proxyOf(MailProto) {
  static get Ins(): MailProxy {
    return single(MailProxy);
  }
}

import * as QualifyingProto from '#proxy/proto/QualifyingProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** The ranked ladder. */
export class QualifyingProxy extends proxyOf(QualifyingProto, { ownErrors: ['StartMatchR'] }) {
  static get Ins(): QualifyingProxy {
    return single(QualifyingProxy);
  }
}

import { single } from '#framework/runtime/single';
import * as QualifyingProto from '#proxy/proto/QualifyingProto';
import { proxyOf } from './BaseProxy';

/** The ranked ladder. */
export class QualifyingProxy extends proxyOf(QualifyingProto, { ownErrors: ['StartMatchR'] }) {
  static get Ins(): QualifyingProxy {
    return single(QualifyingProxy);
  }
}

import * as ToyMakerProto from '#proxy/proto/ToyMakerProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** The machine that draws toys. */
export class ToyMakerProxy extends proxyOf(ToyMakerProto) {
  static get Ins(): ToyMakerProxy {
    return single(ToyMakerProxy);
  }
}

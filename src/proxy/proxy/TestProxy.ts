import * as TestProto from '#proxy/proto/TestProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** Commands for trying the game out. */
export class TestProxy extends proxyOf(TestProto) {
  static get Ins(): TestProxy {
    return single(TestProxy);
  }
}

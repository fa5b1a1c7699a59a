import * as TestProto from '#proxy/proto/TestProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** Commands for testers. */
export class TestProxy extends proxyOf(TestProto, {
  repeatable: ['MakeTestOperR'],
  rapid: ['MakeTestOperR'],
}) {
  static get Ins(): TestProxy {
    return single(TestProxy);
  }
}

import * as DailyFortressProto from '#proxy/proto/DailyFortressProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** The chapters that open on some days of the week. */
export class DailyFortressProxy extends proxyOf(DailyFortressProto) {
  static get Ins(): DailyFortressProxy {
    return single(DailyFortressProxy);
  }
}

import { single } from '#framework/runtime/single';
import * as MagicalProto from '#proxy/proto/MagicalProto';
import { proxyOf } from './BaseProxy';

/** Magic artifacts. */
export class MagicalProxy extends proxyOf(MagicalProto, {
  bareCallback: [
    'PutOnMagicalR',
    'PutDownMagicalR',
    'UpGradeMagicalR',
    'UpStarMagicalR',
    'EngraveMagicalR',
    'RollbackMagicalR',
    'ActivateMagicalHandbookR',
  ],
}) {
  static get Ins(): MagicalProxy {
    return single(MagicalProxy);
  }
}

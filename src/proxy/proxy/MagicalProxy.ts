import * as MagicalProto from '#proxy/proto/MagicalProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** Magic artifacts. */
export class MagicalProxy extends proxyOf(MagicalProto, {
  rapid: ['UpGradeReformMagicalR'],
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

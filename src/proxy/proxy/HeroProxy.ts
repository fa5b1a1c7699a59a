import * as HeroProto from '#proxy/proto/HeroProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** The player's heroes: their training, the main team and their handbook. */
export class HeroProxy extends proxyOf(HeroProto, {
  shownErrors: ['HeroUpGradeR'],
  bareCallback: [
    'HeroPutOnR',
    'HeroPutDownR',
    'HeroChangeFormationR',
    'HeroUpSectionR',
    'GetHeroStarHandBookPointR',
  ],
  noCallback: ['HeroRollbackR'],
  rapid: ['HeroUpGradeR'],
}) {
  static get Ins(): HeroProxy {
    return single(HeroProxy);
  }
}

import type { ActivityRow } from '#module/activity/base/ActivityDataComponent';
import { packRows } from '../packRows';
import { ActView41 } from './ActView41';

/** Party Packs: all packs of a festival, some of them without a purchase limit. */
export class ActView7006 extends ActView41 {
  override getDataList(): ActivityRow[] {
    return packRows(this.act, true);
  }
}

import type { ActivityRow } from '#module/activity/base/ActivityDataComponent';
import { roundRows } from '../roundRows';
import { ActView10 } from './ActView10';

/** Errands: tasks in rounds. All rounds show as the goal at once. */
export class ActView40 extends ActView10 {
  override getDataList(): ActivityRow[] {
    return roundRows(this.act, this);
  }
}

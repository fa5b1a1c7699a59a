import { ActView18 } from './ActView18';

/** The same with the food of the lantern festival, and another guest. */
export class ActView1018 extends ActView18 {
  override skinName = 'activity/prefabs/views/lantern/ActView1018';
}

import { ActView18 } from './ActView18';

/** Sweet Dumplings: the same as the Moon Cakes, at the lantern festival and with another guest. */
export class ActView1018 extends ActView18 {
  override skinName = 'activity/prefabs/views/lantern/ActView1018';
}

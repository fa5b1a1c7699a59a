import { ActView18 } from './ActView18';

/** Sweet Dumplings: the Moon Cakes of the lantern festival, with another picture. */
export class ActView1018 extends ActView18 {
  override skinName = 'activity/prefabs/views/lantern/ActView1018';
}

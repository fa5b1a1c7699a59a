import { i18n } from '#runtime/i18n';
import { ActViewPVEBarrier } from './ActViewPVEBarrier';

/** The Nian: the Trial's edition for the New Year. */
export class ActView8027 extends ActViewPVEBarrier {
  override skinName = 'activity/prefabs/views/newYear/ActView8027';

  protected override titleOf(name: string): string {
    return i18n('年兽.${0}', name);
  }
}

/*
 * Loads the commands of one tab and shows them as a list; GMBattle extends it with a form for
 * fights.
 */
import { BaseView } from '#framework/view/base/BaseView';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { commandsOn } from '../allCommands';
import { GMTab } from '../GMCommandVo';

/** List of the commands on a tab. */
export class GMCommand extends BaseView<GMTab> {
  override skinName = 'gm/prefabs/gm_command';
  private readonly list = this.parts({ commands: ScrollerListComponent });
  private tab = GMTab.Debug;

  override initRunData(tab: GMTab): void {
    this.tab = tab;
    void this.fill(tab);
  }

  private async fill(tab: GMTab): Promise<void> {
    const rows = await commandsOn(tab);
    // Loading takes time: rows for a tab that has since been replaced, or for a view that isn't
    // initialised, are dropped.
    if (this.isInit && tab === this.tab) this.list.commands.setData(rows);
  }
}

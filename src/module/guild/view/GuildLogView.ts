import { TimerManager } from '#core/utils/time/TimerManager';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { GuildModule, GuildModuleEventType } from '../GuildModule';
import type { GuildLogItemVo } from '../items/GuildLogItem';
import { GuildBasePanel } from './GuildBasePanel';

/** The guild's log: the newest events first, grouped by date. */
export class GuildLogView extends GuildBasePanel {
  override skinName = 'guild/prefabs/view/guildLogView';
  private readonly ui = this.parts({ logList: ScrollerListComponent });

  override initRunData(): void {
    this.ui.logList.setData([]);
  }

  override updateView(): void {
    const rows: GuildLogItemVo[] = [];
    let day = '';
    for (const logInfo of [...GuildModule.Ins.logL].reverse()) {
      const date = TimerManager.getFormatBySecond4(logInfo.dt);
      if (date !== day) rows.push({ partition: true, operDateStr: date });
      day = date;
      rows.push({ partition: false, logInfo });
    }
    this.ui.logList.setData(rows, { keepPlace: true });
  }

  override addEvents(): void {
    this.hear(GuildModule.Ins, GuildModuleEventType.GuildLogUpdate, () => this.updateView());
  }
}

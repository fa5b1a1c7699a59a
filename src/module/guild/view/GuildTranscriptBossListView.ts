import { GuildTranscriptLO } from '#config/table/guild';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { GuildModule, GuildModuleEventType } from '../GuildModule';
import type { GuildTranscriptBossInfoItemVo } from '../items/GuildTranscriptBossInfoItem';
import { GuildBasePanel } from './GuildBasePanel';

const COLUMNS = 3;

/** All guild bosses in their order, scrolled to the current one. */
export class GuildTranscriptBossListView extends GuildBasePanel {
  override skinName = 'guild/prefabs/view/guildTranscriptBossListView';
  private readonly ui = this.parts({ boss_list: ScrollerListComponent });

  override updateView(): void {
    const { boss_list } = this.ui;
    const rows = GuildTranscriptLO.store.getValues().map((cfg): GuildTranscriptBossInfoItemVo => ({ cfg }));
    boss_list.setData(rows);
    const current = rows.findIndex(({ cfg }) => cfg === GuildModule.Ins.shownBoss);
    // The row above stays visible.
    boss_list.scrollToIndex(Math.max(0, current - COLUMNS));
  }

  /** The guild may kill a boss while the list is open. */
  override addEvents(): void {
    this.hear(GuildModule.Ins, GuildModuleEventType.GuildTranscriptInfoUpdate, () => {
      const { boss_list } = this.ui;
      boss_list.setData(boss_list.dataProvider, { keepPlace: true });
    });
  }
}

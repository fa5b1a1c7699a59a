import { GuildTranscriptLO } from '#config/table/guild';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { GuildModule, GuildModuleEventType } from '../GuildModule';
import type { GuildTranscriptBossInfoItemVo } from '../items/GuildTranscriptBossInfoItem';
import { GuildBasePanel } from './GuildBasePanel';

const COLUMNS = 3;

/** All bosses that a guild can fight, one after another. It opens where the guild stands. */
export class GuildTranscriptBossListView extends GuildBasePanel {
  override skinName = 'guild/prefabs/view/guildTranscriptBossListView';
  private readonly ui = this.parts({ boss_list: ScrollerListComponent });

  override updateView(): void {
    const { boss_list } = this.ui;
    const rows = GuildTranscriptLO.store.getValues().map((cfg): GuildTranscriptBossInfoItemVo => ({ cfg }));
    boss_list.dataProvider = rows;
    const now = rows.findIndex(({ cfg }) => cfg === GuildModule.Ins.shownBoss);
    // Those before him stay in sight.
    boss_list.scrollToIndex(Math.max(0, now - COLUMNS));
  }

  /** While it is open the guild may beat one. */
  override addEvents(): void {
    this.hear(GuildModule.Ins, GuildModuleEventType.GuildTranscriptInfoUpdate, () => {
      const { boss_list } = this.ui;
      boss_list.replaceAll(boss_list.dataProvider);
    });
  }
}

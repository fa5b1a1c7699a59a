import { BasePanel } from '#framework/view/base/BasePanel';
import { addKeys, ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import type { BattleRecord_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { SeasonArenaModule, SeasonArenaType } from '../SeasonArenaModule';

/** The player's fights of the last days, the newest first. */
export class SeasonArenaBattleRecordView extends BasePanel {
  override skinName = 'season_arena/prefabs/view/season_arena_battle_record_view';
  private readonly ui = this.parts({ recordList: ScrollerListComponent });

  override updateView(): void {
    SeasonArenaModule.Ins.askForRecords();
    this.ui.recordList.setData(this.rows, { isLoading: true });
  }

  override addEvents(): void {
    this.hear(SeasonArenaModule.Ins, SeasonArenaType.RecordsUpdate, () =>
      this.ui.recordList.setData(this.rows, { keepPlace: true }),
    );
  }

  private get rows(): BattleRecord_GameDef_S2C[] {
    return addKeys(SeasonArenaModule.Ins.records, ({ battleUuid }) => battleUuid);
  }
}

import { BasePanel } from '#framework/view/base/BasePanel';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { ServerArenaModule, ServerArenaModuleEventType } from '../ServerArenaModule';

/** The player's fights in the arena of all servers, the newest first. */
export class ServerArenaRecordPanel extends BasePanel {
  override skinName = 'serverArena/prefabs/serverArenaRcordPanel';
  private readonly ui = this.parts({ recordList: ScrollerListComponent });

  override updateView(): void {
    this.ui.recordList.clearForLoading();
    ServerArenaModule.Ins.askForRecords();
  }

  override addEvents(): void {
    this.hear(ServerArenaModule.Ins, ServerArenaModuleEventType.GetBattleRecordRResponse, ({ records }) => {
      this.ui.recordList.setData([...records].map((recordInfo) => ({ recordInfo })));
    });
  }
}

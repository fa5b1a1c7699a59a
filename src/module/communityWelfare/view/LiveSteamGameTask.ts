import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { ActivityModule } from '#module/activity/ActivityModule';
import { ActivityModuleEventType } from '#module/activity/ActivityModuleEventType';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { CommunityWelfareModule } from '../CommunityWelfareModule';
import { goalRows } from '../goalRows';
import { LivePage } from './LivePage';

/** Rewards for streams of a certain length. */
export class LiveSteamGameTask extends LivePage {
  override skinName = 'communityWelfare/prefabs/LiveSteamGameTask';
  private readonly ui = this.parts({ list_task: ScrollerListComponent });

  override updateView(): void {
    this.ui.list_task.setData(goalRows(CommunityWelfareModule.Ins.streams, ActivityType.LiveTask), {
      keepPlace: true,
    });
  }

  override addEvents(): void {
    super.addEvents();
    this.hear(ActivityModule.Ins, ActivityModuleEventType.DATA_UPDATE, (code) => {
      if (code === ActivityType.LiveTask) this.updateView();
    });
  }
}

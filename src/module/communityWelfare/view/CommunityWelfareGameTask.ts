import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { ActivityModule } from '#module/activity/ActivityModule';
import { ActivityModuleEventType } from '#module/activity/ActivityModuleEventType';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { CommunityWelfareModule } from '../CommunityWelfareModule';
import { goalRows } from '../goalRows';
import { ClubPage } from './ClubPage';

/** Tasks in the club. */
export class CommunityWelfareGameTask extends ClubPage {
  override skinName = 'communityWelfare/prefabs/CommunityWelfareGameTask';
  private readonly ui = this.parts({ list_task: ScrollerListComponent });

  override updateView(): void {
    this.ui.list_task.setData(goalRows(CommunityWelfareModule.Ins.posts, ActivityType.GameCommunityTask), {
      keepPlace: true,
    });
  }

  override addEvents(): void {
    super.addEvents();
    this.hear(ActivityModule.Ins, ActivityModuleEventType.DATA_UPDATE, (code) => {
      if (code === ActivityType.GameCommunityTask) this.updateView();
    });
  }
}

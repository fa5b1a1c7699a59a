import { REWARD_STATUS } from '#core/constant/gameCodes';
import { Label } from '#engine/text/Label';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { EntityActionType } from '#framework/service/entity/EntityTypes';
import { ListEvent } from '#framework/view/list/Cell';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { NodeUtils } from '#framework/view/NodeUtils';
import { ActivityModule } from '#module/activity/ActivityModule';
import { ActivityModuleEventType } from '#module/activity/ActivityModuleEventType';
import type { DayRecord } from '#module/activity/items/ActView8Component';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { i18n } from '#runtime/i18n';
import { CommunityWelfareModule } from '../CommunityWelfareModule';
import { ClubPage } from './ClubPage';

/** Rewards for the number of days on which the player has visited the club. */
export class CommunityWelfareGameSign extends ClubPage {
  override skinName = 'communityWelfare/prefabs/CommunityWelfareGameSign';
  private readonly ui = this.parts({ signList: ScrollerListComponent, lb_signCount: Label });
  private days: readonly DayRecord[] = [];

  override updateView(): void {
    const store = CommunityWelfareModule.Ins;
    const { visits } = store;
    if (!visits) return;
    this.ui.lb_signCount.string = i18n('当前累计签到${0}天', store.visitDays);
    this.days = visits.map(({ code, target, gifts: [rewardData], status }) => ({
      code,
      day: target,
      rewardData,
      status,
    }));
    this.ui.signList.setData(this.days, { keepPlace: true });
  }

  override addEvents(): void {
    super.addEvents();
    this.hear(ActivityModule.Ins, ActivityModuleEventType.DATA_UPDATE, (code) => {
      if (code === ActivityType.GameCommunityTask) this.updateView();
    });
    this.hear(this.ui.signList, ListEvent.ItemTapped, (index, _, node) => {
      const { code = 0, rewardData, status } = this.days[index];
      if (status === REWARD_STATUS.AVAILABLE) {
        CommunityWelfareModule.Ins.claim(ActivityType.GameCommunityTask, code);
      } else if (rewardData) {
        const loader = EntityDataLoader.Ins.getDataLoader(rewardData);
        loader?.showDetails(EntityActionType.Detial, NodeUtils.placeOf(node));
      }
    });
  }
}

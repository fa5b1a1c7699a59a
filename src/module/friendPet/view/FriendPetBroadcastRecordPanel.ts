import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { Label } from '#engine/text/Label';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { PlayerModule } from '#module/player/PlayerModule';
import { shownName } from '#rules/player/roleNames';
import { i18n } from '#runtime/i18n';
import { FriendPetModule, FriendPetModuleEventType } from '../FriendPetModule';
import { friendPetRequests } from '../friendPetRequests';
import type { NewsRow } from '../items/FriendPetBroadcastRecordPanelItem';

/** News about the pets of all players, and the likes that the player got and gave. */
export class FriendPetBroadcastRecordPanel extends BasePanel {
  override skinName = 'friendPet/prefabs/friendPetBroadcastRecordPanel';
  private readonly ui = this.parts({
    playerHeadSelf: PlayerHeadDataComponent,
    playerName: Label,
    playerFight: Label,
    commendMyTimes: Label,
    commendOtherTimes: Label,
    recordList: ScrollerListComponent,
  });

  override updateView(): void {
    friendPetRequests.news();
    this.ui.recordList.setData(this.rows, { isLoading: true });
    this.drawOwn();
  }

  override addEvents(): void {
    this.hear(FriendPetModule.Ins, FriendPetModuleEventType.BroadcastListUpdate, () => {
      // Keeps the scroll position.
      this.ui.recordList.setData(this.rows, { keepPlace: true });
      this.drawOwn();
    });
  }

  private get rows(): NewsRow[] {
    const rows = FriendPetModule.Ins.broadcastRecordList.map(
      (info): NewsRow => ({ alterOptiId: info.id, info }),
    );
    return [...rows].sort((a, b) => b.info.dt - a.info.dt);
  }

  private drawOwn(): void {
    const { ui } = this;
    const { playerInfo } = PlayerModule.Ins;
    const { likeCountInfo, maxLikeRewardTimes } = FriendPetModule.Ins;
    ui.playerHeadSelf.data = { baseInfo: playerInfo };
    ui.playerName.string = shownName(playerInfo?.name);
    ui.playerFight.string = i18n('战力:${0}', NumberFormatUtils.formatNumStyle1(playerInfo?.fightCap ?? 0));
    ui.commendMyTimes.string = i18n('获赞次数：${0}', likeCountInfo?.likedCount ?? 0);
    const left = likeCountInfo?.likeRewardCount ?? 0;
    ui.commendOtherTimes.string = i18n('点赞次数：${0}/${1}', left, maxLikeRewardTimes);
  }
}

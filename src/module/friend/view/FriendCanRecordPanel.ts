import { BasePanel } from '#framework/view/base/BasePanel';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { FriendEventType, FriendModule } from '../FriendModule';
import { friendRequests } from '../friendRequests';

/** The fights over cans in which the player took part, the latest first. */
export class FriendCanRecordPanel extends BasePanel {
  override skinName = 'friend/prefabs/friendCanRecordPanel';
  private readonly ui = this.parts({ recordList: ScrollerListComponent });

  override updateView(): void {
    this.ui.recordList.setData(FriendModule.Ins.records ?? [], { isLoading: true });
  }

  override addEvents(): void {
    this.hear(FriendModule.Ins, FriendEventType.CAN_RECORD_UPDATE, () =>
      this.ui.recordList.setData(FriendModule.Ins.records ?? [], { keepPlace: true }),
    );
    friendRequests.records();
    FriendModule.Ins.addRecordFlag = false;
  }
}

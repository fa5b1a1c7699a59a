import { BasePanel } from '#framework/view/base/BasePanel';
import { addKeys, ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import type { CanRecord_Friend_S2C } from '#proxy/proto/FriendProto';
import { FriendEventType, FriendModule } from '../FriendModule';
import { friendRequests } from '../friendRequests';

/** The fights over cans in which the player took part, the latest first. */
export class FriendCanRecordPanel extends BasePanel {
  override skinName = 'friend/prefabs/friendCanRecordPanel';
  private readonly ui = this.parts({ recordList: ScrollerListComponent });

  override updateView(): void {
    this.ui.recordList.setData(this.rows, { isLoading: true });
  }

  override addEvents(): void {
    this.hear(FriendModule.Ins, FriendEventType.CAN_RECORD_UPDATE, () =>
      this.ui.recordList.setData(this.rows, { keepPlace: true }),
    );
    friendRequests.records();
    FriendModule.Ins.addRecordFlag = false;
  }

  private get rows(): CanRecord_Friend_S2C[] {
    return addKeys(FriendModule.Ins.records ?? [], ({ battleUuid }) => battleUuid);
  }
}

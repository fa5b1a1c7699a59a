import { BasePanel } from '#framework/view/base/BasePanel';
import { ListEvent } from '#framework/view/list/Cell';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { challenge, targetOf } from '../challenge';
import { FriendPetModule, FriendPetModuleEventType } from '../FriendPetModule';
import { friendPetRequests } from '../friendPetRequests';
import type { RecordRow } from '../items/FriendPetRecordPanelItem';

/** Lists what has happened between the player and their pets or masters. */
export class FriendPetRecordPanel extends BasePanel {
  override skinName = 'friendPet/prefabs/friendPetRecordPanel';
  private readonly ui = this.parts({ recordList: ScrollerListComponent });

  override updateView(): void {
    this.ui.recordList.clearForLoading();
    this.load();
  }

  override addEvents(): void {
    this.hear(this.ui.recordList, ListEvent.ItemTapped, (_, row) => {
      const target = targetOf((row as RecordRow).recordInfo);
      if (target) challenge(target);
    });
    // Records of a pet that was caught again lose their link.
    this.hear(FriendPetModule.Ins, FriendPetModuleEventType.PetListUpdate, this.load);
  }

  private load(): void {
    friendPetRequests.records(({ petRecords }) => {
      const rows = petRecords.map((recordInfo): RecordRow => {
        const { dt, type, pet } = recordInfo;
        return { alterOptiId: `${dt}_${type}_${pet?.playerId}`, recordInfo };
      });
      this.ui.recordList.setData(
        rows.sort((a, b) => b.recordInfo.dt - a.recordInfo.dt),
        { keepPlace: true },
      );
    });
  }
}

import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { FriendEventType, FriendModule } from '#module/friend/FriendModule';
import { friendRequests } from '#module/friend/friendRequests';
import { i18n } from '#runtime/i18n';
import type { PersonRowData } from '../items/PersonRow';
import { RefreshWait } from '../RefreshWait';

/**
 * Lists players whom the player can catch, by the friends' own protocol. No button of the game opens it:
 * `FriendPetArrestPanel` is used instead.
 */
export class FriendPetFetchPanel extends BasePanel {
  override skinName = 'friend/prefabs/friendPetFetchPanel';
  private readonly ui = this.parts({ list: ScrollerListComponent, btn_refresh: CommonButtonComponent });
  private readonly refreshWait = new RefreshWait(() => FriendModule.Ins.petFetchTime);

  override updateView(): void {
    if (!FriendModule.Ins.petFetchPlayers.length) friendRequests.offeredPets();
    this.draw();
  }

  override addEvents(): void {
    const { btn_refresh } = this.ui;
    this.hear(FriendModule.Ins, FriendEventType.S_PET_INFO_UPDATE, this.draw);
    this.onTap(btn_refresh, () => this.refreshWait.ask(() => friendRequests.offeredPets()));
    this.refreshWait.show(btn_refresh, this.timers);
  }

  private draw(): void {
    const rows = FriendModule.Ins.petFetchPlayers.map(
      ({ baseInfo }): PersonRowData => ({
        baseInfo,
        presence: 'since',
        action: i18n('征 服'),
        onTap: () => {
          if (!baseInfo?.playerId) return;
          friendRequests.conquer(baseInfo.playerId);
          this.close();
        },
      }),
    );
    this.ui.list.setData(rows);
  }
}

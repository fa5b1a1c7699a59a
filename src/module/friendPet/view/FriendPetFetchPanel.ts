import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { BtnEventType } from '#extension/game/GameButton';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { FriendEventType, FriendModule } from '#module/friend/FriendModule';
import { friendRequests } from '#module/friend/friendRequests';
import { i18n } from '#runtime/i18n';
import type { PersonRowData } from '../items/PersonRow';
import { RefreshWait } from '../RefreshWait';

/**
 * Players who can be conquered by the friends' own protocol. No button of the game opens it: what is caught here goes
 * into a record that no screen shows. The pets' screens have catches of their own.
 */
export class FriendPetFetchPanel extends BasePanel {
  override skinName = 'friend/prefabs/friendPetFetchPanel';
  private readonly ui = this.parts({ list: ScrollerListComponent, btn_refresh: CommonButtonComponent });
  private readonly wait = new RefreshWait(() => FriendModule.Ins.petFetchTime);

  override updateView(): void {
    if (!FriendModule.Ins.petFetchPlayers.length) friendRequests.offeredPets();
    this.draw();
  }

  override addEvents(): void {
    const { btn_refresh } = this.ui;
    this.hear(FriendModule.Ins, FriendEventType.S_PET_INFO_UPDATE, this.draw);
    this.hear(btn_refresh, BtnEventType.OnTouchTap, () => this.wait.ask(() => friendRequests.offeredPets()));
    this.wait.show(btn_refresh);
  }

  override removeEvents(): void {
    this.wait.stop();
  }

  private draw(): void {
    this.ui.list.dataProvider = FriendModule.Ins.petFetchPlayers.map(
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
  }
}

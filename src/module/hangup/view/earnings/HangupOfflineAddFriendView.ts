import { constNumber } from '#config/constants';
import { ON_SHOW_DATA_TYPE } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { PlayerModule } from '#module/player/PlayerModule';
import { i18n } from '#runtime/i18n';
import { HangUpModule } from '../../HangUpModule';
import { HangUpModuleEventType } from '../../HangUpModuleEventType';

/** Shows the friends who have accepted the player's invitation, and the free places. */
export class HangupOfflineAddFriendView extends BasePanel {
  override skinName = 'hangup/prefabs/view/hangupOfflineAddFriendView';
  private readonly ui = this.parts({ friends: ListView, lb_friends: Label, btn_invite: GameButton });

  override updateView(): void {
    const { friends, lb_friends } = this.ui;
    const maxFriends = constNumber('HangUpInviteMaxNum');
    const invited = [...(HangUpModule.Ins.hangupInfo?.hangUpInviteList ?? [])].slice(0, maxFriends);
    lb_friends.string = i18n('已助力好友：${0}/${1}', invited.length, maxFriends);
    friends.setData(Array.from({ length: maxFriends }, (_, place) => ({ baseInfo: invited[place] })));
  }

  override addEvents(): void {
    this.hear(HangUpModule.Ins, HangUpModuleEventType.InfoUpdate, this.updateView);
    this.onTap(this.ui.btn_invite, () =>
      SDKMgr.Ins.sdk.share({
        type: ON_SHOW_DATA_TYPE.HangUpBind,
        friendId: PlayerModule.Ins.playerInfo?.playerId,
      }),
    );
  }
}

import { WalletModule } from '#framework/service/WalletModule';
import { PopMgr } from '#framework/view/PopMgr';
import * as PlayerInfoProto from '#proxy/proto/PlayerInfoProto';
import { i18n } from '#runtime/i18n';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** The player's record, other players' cards, and messages from the server to the player. */
export class PlayerInfoProxy extends proxyOf(PlayerInfoProto, {
  ownErrors: ['PushErrorP'],
  noCallback: ['GetVipLevelGiftR'],
  repeatable: ['SureBindPhoneSuccessR'],
}) {
  static get Ins(): PlayerInfoProxy {
    return single(PlayerInfoProxy);
  }

  constructor() {
    super();
    this.listen('GetPlayerInfoR', (_, [{ playerMoney }]) => {
      if (playerMoney) WalletModule.Ins.updateForm(playerMoney);
    });
    // These replies lack the new values, so the player's record is fetched again.
    this.listen('ChangeAvatarR', () => this.GetPlayerInfoRequest());
    this.listen('ChangeNameR', () => {
      this.GetPlayerInfoRequest();
      PopMgr.Ins.show(i18n('改名成功'));
    });
  }
}

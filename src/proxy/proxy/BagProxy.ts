import { WalletModule } from '#framework/service/WalletModule';
import * as BagProto from '#proxy/proto/BagProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** Error code: the client has counted more items than the player has. */
const TOO_FEW_ITEMS = 10006;

/** Items: their amounts, and using, selling and compounding them. */
export class BagProxy extends proxyOf(BagProto, {
  shownErrors: ['UsePropBySortR'],
  bareCallback: ['UsePropR'],
}) {
  static get Ins(): BagProxy {
    return single(BagProxy);
  }

  constructor() {
    super();
    this.listen('SyncItemMoneyP', (_, [{ playerMoney }]) => {
      if (playerMoney) WalletModule.Ins.updateForm(playerMoney);
    });
    this.listen('UsePropBySortR', (_, [{ err }]) => {
      if (err === TOO_FEW_ITEMS) this.GetPlayerItemRequest();
    });
  }
}

import { WalletModule } from '#framework/service/WalletModule';
import * as BagProto from '#proxy/proto/BagProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** The client has counted more items than there are. */
const TOO_FEW_ITEMS = 10006;

/** Items: what there is, and using, selling and compounding it. */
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

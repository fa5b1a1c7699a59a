import './views';
import './ItemDataLoader';
import './ItemEntityParser';
import { LoginPart, takeAtLogin } from '#module/common/loginParts';
import { BagModule } from './BagModule';

takeAtLogin(LoginPart.Bag, ({ playerItem }) => {
  if (playerItem) BagModule.Ins.updateItemInfo(playerItem.items);
  BagModule.Ins.completeData();
});

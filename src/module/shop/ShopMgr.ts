import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { single } from '#runtime/single';
import { ShopModule } from './ShopModule';
import { ShopRefreshView } from './views';

/** Opens shops for every other feature. */
export class ShopMgr {
  static get Ins(): ShopMgr {
    return single(ShopMgr);
  }

  openByType({ shopType }: { shopType: number }): void {
    ShopModule.Ins.getShopInfo(shopType);
    UIMgr.Ins.open(ShopRefreshView, UILayerType.View, { shopType });
  }
}

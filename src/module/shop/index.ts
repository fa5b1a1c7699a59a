import './views';
import { ItemDataLoader } from '#module/bag/ItemDataLoader';
import { addMainButton, BTN_ID, BUTTON_TYPE } from '#module/main/MainBtnConfig';
import { NoticeType } from '#module/notice/NoticeType';
import { Feature } from '#proxy/proto/CommonProto';
import { ShopType } from '#proxy/proto/ShopProto';
import { ShopMgr } from './ShopMgr';
import { ShopModule } from './ShopModule';

ItemDataLoader.askShop = (type, done) => {
  // The player may already have bought what the bag still lacks.
  if (ShopModule.Ins.purchaseGate.mustWait(type)) return;
  ShopModule.Ins.getShopInfo(type, ({ shopInfo }) => done(shopInfo?.buyRecords ?? []));
};

addMainButton(BTN_ID.Shop, {
  label: '黑市',
  icon: 'hangup/ui/common_icon_heishi',
  buttonType: BUTTON_TYPE.LEFT_BOTTOM,
  noticeType: NoticeType.SHOP_ShopTypeRefresh,
  unlockModule: Feature.ShopMystical,
  isOpenFunc: () => true,
  clickFunc: () => ShopMgr.Ins.openByType({ shopType: ShopType.ShopTypeRefresh }),
});

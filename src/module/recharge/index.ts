import './views';
import { vipPage } from '#component/player/PlayerHeadDataComponent';
import { releases } from '#core/stage/releases';
import { RechargePage, recharge } from '#module/common/ResourceBarConfig';
import { homeGuests } from '#module/hangup/homeGuests';
import { offlineTimeSale } from '#module/hangup/offlineTimeSale';
import { RechargeMgr } from './RechargeMgr';
import { RechargeModule } from './RechargeModule';

releases.obstacles.push(() => RechargeMgr.Ins.isBuying);
recharge.open = (page) => {
  if (page === RechargePage.Diamonds) RechargeMgr.Ins.openRechargeView();
  else RechargeMgr.Ins.openRechargeVouchersView();
};
vipPage.open = () => RechargeMgr.Ins.openVipView();
homeGuests.voucher = () => {
  const { Ins } = RechargeModule;
  return Ins.showRechargeVouchersBarUI() ? Ins.vouchersCode : undefined;
};

/** Type of purchases that activities sell. */
const GIFT_PURCHASE = 2;
const HANG_UP_GAIN = 1;

offlineTimeSale.priceOf = ({ goodsId }) => {
  const goods = RechargeModule.Ins.getGoodInfo(goodsId);
  return goods && (goods.price_show ?? String(goods.price));
};
offlineTimeSale.buy = ({ goodsId, code }) => {
  const goods = RechargeMgr.Ins.findGoods(goodsId);
  const gift = { activityType: HANG_UP_GAIN, code };
  if (goods) RechargeMgr.Ins.purchase(goods, GIFT_PURCHASE, String(code), JSON.stringify(gift), gift);
  return goods !== undefined;
};

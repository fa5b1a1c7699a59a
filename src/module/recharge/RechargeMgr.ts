import { VipUpgradeLO } from '#config/table/shops';
import { AgentConfig } from '#core/agent/AgentConfig';
import { AgentMgr } from '#core/agent/AgentMgr';
import { HostType } from '#core/agent/HostType';
import { PerformType } from '#core/constant/PerformType';
import { GameHttp, GameHttpMethodType } from '#core/http/GameHttp';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { SDKMgrEvents } from '#core/sdk/SDKMgrEvents';
import { httpParams } from '#extension/http/HttpMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { ActivityModule } from '#module/activity/ActivityModule';
import { CommonModule } from '#module/common/CommonModule';
import { RechargePage } from '#module/common/ResourceBarConfig';
import { PlayerModule } from '#module/player/PlayerModule';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { EntityType } from '#proxy/proto/CommonProto';
import { type GoodsInfo, Market } from '#rules/recharge/goods';
import { clock } from '#runtime/Clock';
import { Hearing } from '#runtime/Hearing';
import { i18n } from '#runtime/i18n';
import { Listener } from '#runtime/Listener';
import { single } from '#runtime/single';
import { Timers } from '#runtime/Timers';
import { answered } from './askRecharge';
import { couponFor } from './coupons';
import { DeliveryWatch } from './DeliveryWatch';
import { hostPayload } from './hostPayload';
import { isPaidByLink, orderParams } from './orderParams';
import type { PayExtension, PurchaseVO } from './PurchaseVO';
import { type GoodsReply, RechargeModule } from './RechargeModule';
import { rechargeRequests } from './rechargeRequests';
import { QQIOSRechargePanel, QrcodePanel, RechargeView } from './views';

interface OrderReply {
  status?: string;
  data?: { order_id: string; order_time?: number; ext?: unknown; prepare_id?: string; url?: string };
}

/** Minimum milliseconds between two purchases. */
const PURCHASE_INTERVAL = 2000;
/** Milliseconds after which a host's payment counts as over. Some hosts never tell the result. */
const HOST_PAYMENT_TIMEOUT = 300_000;
/** Number of tries to pay an order. Repeating is safe, as the service pays each order only once. */
const PAY_TRIES = 3;
/** Number of requests for the list of goods until it counts as unavailable, and seconds between them. */
const LIST_TRIES = 3;
const LIST_RETRY_DELAY = 2;

/** Starts all purchases for money. The game server delivers the goods. */
export class RechargeMgr extends Listener {
  static get Ins(): RechargeMgr {
    return single(RechargeMgr);
  }

  private _lastGetOrderTime = 0;
  /** Time until which the host may be taking a payment. */
  private hostPaymentEnd = 0;
  /** Number of requests for the list of goods, and the last of them whose reply can't be used any more. */
  private listRequests = 0;
  private outdatedRequest = 0;
  private readonly timers = new Timers(this);
  private readonly deliveries = new DeliveryWatch();

  constructor() {
    super();
    new Hearing(this).hear(SDKMgr.Ins, SDKMgrEvents.PayCB, this.sdkPayCallback);
  }

  /** Whether the result of a purchase or the delivery of its goods is still to come. */
  get isBuying(): boolean {
    const isPaying =
      clock.now() < this.hostPaymentEnd ||
      [QrcodePanel, QQIOSRechargePanel].some((panel) => UIMgr.Ins.isOpen(panel));
    return isPaying || RechargeModule.Ins.purchaseInfo !== undefined || this.deliveries.isWaiting;
  }

  openRechargeView(): void {
    UIMgr.Ins.open(RechargeView, UILayerType.View, { index: RechargePage.Diamonds });
  }

  openRechargeVouchersView(): void {
    UIMgr.Ins.open(RechargeView, UILayerType.View, { index: RechargePage.Vouchers });
  }

  /** Whether the VIP levels can be shown. They belong to an activity, which can be closed. */
  get isVipViewOpen(): boolean {
    return ActivityModule.Ins.isOpen(ActivityType.VipPrivilege);
  }

  openVipView(): void {
    if (this.isVipViewOpen) ActivityModule.Ins.openViewByCode(ActivityType.VipPrivilege);
    else PopMgr.Ins.show(i18n('暂未开启'));
  }

  /** Loads the list of goods. An old one could promise a bonus that the player has already used. */
  getGoodList(tries = LIST_TRIES): void {
    const { platform, osCode, selectServer } = AgentMgr.Ins;
    const server = String(selectServer?.s_id ?? '');
    const params = httpParams({
      action: 'pay_goods_list',
      os_code: osCode,
      platform,
      area: server,
      server_id: server,
      playerId: String(PlayerModule.Ins.playerInfo?.playerId ?? ''),
    });
    this.timers.end();
    const request = ++this.listRequests;
    const onReply = answered<GoodsReply>((reply, text) => {
      // After a reconnect that brings goods, two requests are under way, and the older reply may come last.
      if (request <= this.outdatedRequest) return;
      if (reply) {
        this.outdatedRequest = request;
        this.log('充值商品信息', reply);
        RechargeModule.Ins.updateGooldList(reply);
        return;
      }
      if (text) this.logWarning('商品信息解析异常');
      if (request === this.listRequests && tries > 1)
        this.timers.after(LIST_RETRY_DELAY, () => this.getGoodList(tries - 1), clock);
    });
    GameHttp.get(HostType.Recharge, params, onReply);
  }

  /** Finds goods to buy. If the list of goods is missing, as after a failed request, requests it again. */
  findGoods(id: number | string): GoodsInfo | undefined {
    if (!RechargeModule.Ins.goodList.length) this.getGoodList();
    return RechargeModule.Ins.getGoodInfo(id);
  }

  /** `ext` is sent if the player pays with an item, `modulePayExt` if with money. */
  purchase(
    goods: GoodsInfo,
    type = 0,
    code = '',
    ext = '',
    modulePayExt: PayExtension = {},
    purchaseCB?: () => void,
  ): void {
    this.log('purchase', goods.id, goods.product_id);
    const { activityType } = modulePayExt;
    // The new data may say that the gift is bought already, or not for sale any more.
    if (activityType && ActivityModule.Ins.mustWaitForData(Number(activityType))) return;
    if (this.payWithItem(goods, ext, modulePayExt, purchaseCB)) return;
    if (SDKMgr.Ins.getPerformConfig(PerformType.BlockRecharge, 0)) {
      PopMgr.Ins.show(i18n('暂未开启'));
      return;
    }
    // Measured by the client's own clock, as the server's time can be set back.
    const now = clock.now();
    const since = now - this._lastGetOrderTime;
    if (since >= 0 && since < PURCHASE_INTERVAL) {
      PopMgr.Ins.show(i18n('支付中，请稍后再试'));
      return;
    }
    this._lastGetOrderTime = now;
    if (RechargeModule.Ins.purchaseInfo) {
      PopMgr.Ins.addMidMsg(i18n('有未完成的支付，请等待结果'));
      return;
    }
    const { selectServer, account } = AgentMgr.Ins;
    const player = PlayerModule.Ins.playerInfo;
    const purchase: PurchaseVO = {
      count: 1,
      itemId: goods.id,
      itemSDKId: goods.product_id,
      itemName: goods.product_name,
      itemPrice: goods.price,
      gold: goods.diamond,
      goldEx: 0,
      action: goods.action ?? 'buy',
      price_currency_code: goods.price_currency_code ?? '',
      isMonthCard: goods.isMonthCard === true,
      playerName: player?.name ?? '',
      playerId: player?.playerId ?? 0,
      serverId: String(selectServer?.s_id ?? ''),
      serverName: selectServer?.list_name ?? '',
      type,
      userID: account,
      code,
      modulePayExt,
      purchaseCB,
      orderID: '',
    };
    RechargeModule.Ins.purchaseInfo = purchase;
    this.getOrder(purchase);
  }

  /** Ends the purchase once its goods have arrived, even if the payment service hasn't answered. */
  onDelivered(orderId: string): void {
    this.deliveries.onDelivered(orderId);
    this.hostPaymentEnd = 0;
    const { purchaseInfo } = RechargeModule.Ins;
    if (orderId && purchaseInfo?.orderID === orderId) this.buyFinish(purchaseInfo, true);
  }

  /** Forgets the last purchase and all requests when the player leaves the game. */
  leave(): void {
    this.hostPaymentEnd = 0;
    this.deliveries.end();
    this.timers.end();
    this.outdatedRequest = this.listRequests;
    this._lastGetOrderTime = 0;
  }

  /** Buys the gift of a VIP level. */
  getVipLevelGift(level: number): void {
    if (VipUpgradeLO.get(level)?.costs.checkEnough()) rechargeRequests.buyVipGift(level);
    else CommonModule.Ins.showCommonTip({ commonTips: i18n('很遗憾，您的点券不足，兑换失败') });
  }

  /** Offers to pay with an item. Returns false if that isn't possible for these goods. */
  private payWithItem(goods: GoodsInfo, ext: string, payExt: PayExtension, done?: () => void): boolean {
    if (!SDKMgr.Ins.getPerformConfig(PerformType.Coupon, 0) || goods.module_id === Market.Vouchers)
      return false;
    const coupon = couponFor(goods);
    if (payExt.activityType && !payExt.productName) {
      this.logWarning('活动充值未提供productName, code:', payExt.activityType);
    }
    if (!coupon) return false;
    if (rechargeRequests.mustWait()) return true;
    const { code, num } = coupon;
    CommonModule.Ins.showCommonTip({
      activityCode: Number(payExt.activityType),
      cost: [[EntityType.EEntityTypeItem, code, num]],
      costTips: '进行兑换?',
      onConfirm: () => rechargeRequests.payWithItem({ code, num, id: Number(goods.id), ext }, done),
    });
    return true;
  }

  private getOrder(purchase: PurchaseVO): void {
    const onReply = answered<OrderReply>((reply) => {
      // The reply may belong to an earlier purchase, or to a player who has left.
      if (!isPending(purchase)) return;
      if (reply?.status !== 'ok' || !reply.data?.order_id) {
        RechargeModule.Ins.purchaseInfo = undefined;
        PopMgr.Ins.addMidMsg(i18n('获取订单失败'));
        return;
      }
      const { order_id: orderID, order_time: orderDt, ext: sdkExt, prepare_id, url = '' } = reply.data;
      Object.assign(purchase, { orderID, orderDt, sdkExt, prepare_id });
      if (isPaidByLink()) {
        RechargeModule.Ins.purchaseInfo = undefined;
        const { itemName: name, itemPrice: price } = purchase;
        UIMgr.Ins.open(QQIOSRechargePanel, UILayerType.View, { url, name, price });
      } else if (AgentConfig.Ins.useThirdSystem) this.sdkPurchase(purchase);
      else {
        PopMgr.Ins.show(i18n('测试支付：不会扣款'));
        this.testBuy(purchase, PAY_TRIES);
      }
    });
    GameHttp.get(HostType.Recharge, orderParams(purchase), onReply);
  }

  private sdkPurchase(purchase: PurchaseVO): void {
    this.hostPaymentEnd = clock.now() + HOST_PAYMENT_TIMEOUT;
    try {
      SDKMgr.Ins.sdk.purchase(hostPayload(purchase));
    } finally {
      // Otherwise a host that throws would block all further purchases.
      this.buyFinish(purchase, true);
    }
  }

  /** Completes the order without money, on test servers. */
  private testBuy(purchase: PurchaseVO, tries: number): void {
    const { osCode, platform } = AgentMgr.Ins;
    const params = httpParams({
      action: 'test_pay',
      order_id: purchase.orderID,
      product_id: purchase.itemId,
      playerID: String(purchase.playerId || ''),
      server_id: purchase.serverId,
      money: String(purchase.itemPrice),
      os_code: osCode,
      platform,
      code: purchase.code,
      pt_id: AgentConfig.Ins.PtId,
    });
    params.add('sign', GameHttp.calSign(params, GameHttpMethodType.Get));
    const onReply = answered<{ msg?: string }>((reply) => {
      if (!isPending(purchase)) return;
      if (reply?.msg === 'success') {
        this.buyFinish(purchase, true);
        this.deliveries.expect(purchase.orderID);
      } else if (reply?.msg) this.buyFinish(purchase, false);
      else if (tries > 1) this.testBuy(purchase, tries - 1);
      else {
        this.buyFinish(purchase, true);
        PopMgr.Ins.addMidMsg(i18n('没有收到支付结果，已支付的商品会自动送达'));
        this.getGoodList();
      }
    });
    GameHttp.send(HostType.Recharge, params, onReply);
  }

  private buyFinish(purchase: PurchaseVO, isPaid: boolean): void {
    RechargeModule.Ins.purchaseInfo = undefined;
    if (!isPaid) PopMgr.Ins.addMidMsg(i18n('充值失败'));
    purchase.purchaseCB?.();
  }

  private sdkPayCallback({ payResult }: { payResult?: number }): void {
    this.hostPaymentEnd = 0;
    const hasFailed = Number(payResult) < 0;
    PopMgr.Ins.addMidMsg(i18n(hasFailed ? '兑换失败' : '兑换成功，请稍后查收邮件'));
  }
}

const isPending = (purchase: PurchaseVO) => RechargeModule.Ins.purchaseInfo === purchase;

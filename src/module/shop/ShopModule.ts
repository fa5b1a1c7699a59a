import { ShopLO } from '#config/table/shops';
import { ADV_FUNTION_NAME } from '#core/constant/ClientEnum';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { ServerDate } from '#core/utils/time/ServerDate';
import { TimerManager } from '#core/utils/time/TimerManager';
import { type Ending, RequestGate } from '#extension/socket/RequestGate';
import { RequestWaiter } from '#extension/socket/RequestWaiter';
import { JumpMgr } from '#framework/service/JumpMgr';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { Adverts } from '#module/common/Adverts';
import { askForGains } from '#module/net/lateGains';
import { NoticeType } from '#module/notice/NoticeType';
import { Feature } from '#proxy/proto/CommonProto';
import {
  type GetShopInfoR_Shop_S2C,
  type SBuyRecord_Shop_S2C,
  ShopType,
  type SShopInfo_Shop_S2C,
} from '#proxy/proto/ShopProto';
import { ShopProxy } from '#proxy/proxy/ShopProxy';
import { MAX_PURCHASE, shopLimit } from '#rules/growth/shops';
import { BaseModule } from '#runtime/BaseModule';
import { MVCRegister } from '#runtime/MVCRegister';
import { single } from '#runtime/single';
import { hearShopServer } from './hearShopServer';
import { ShopMgr } from './ShopMgr';
import { type ShopEvents, ShopModuleEventType } from './ShopModuleEventType';

export { ShopModuleEventType };

/** A number of the goods in a shop's slot. */
export interface Purchase {
  readonly id: number;
  readonly num: number;
  readonly grid: number;
}

const CACHE_PREFIX = 'ShopCache_';

/** The offers of all shops, and the purchases there. */
@MVCRegister
export class ShopModule extends BaseModule<ShopEvents> {
  static get Ins(): ShopModule {
    return single(ShopModule);
  }

  private readonly infos = new Map<number, SShopInfo_Shop_S2C>();
  private lastUpdated: SShopInfo_Shop_S2C | undefined;
  /** Types of the shops that were requested; `onUpdateData` requests them again. */
  private readonly requested = new Set<number>();
  /** For purchases in the shops and their refreshes, by the shops' types. */
  readonly purchaseGate = new RequestGate();
  private readonly autoBuyGate = new RequestGate();
  private readonly adverts = new Adverts(
    ADV_FUNTION_NAME.ShopRefreshCount,
    (type, args) => {
      const message = { type };
      ShopProxy.Ins.RefreshGoodsByADRequest(message, [message, ...args]);
    },
    // Midnight counts as a refresh, as it brings new goods, too. The advertisement was watched to replace the old ones.
    (type) => {
      const refreshed = ServerDate.of(this.infos.get(type)?.adRefreshDt ?? 0);
      return Math.max(refreshed.time, new ServerDate().at([0]));
    },
  );

  override onLoad(): void {
    hearShopServer(this);
  }

  override onEnterGame(): void {
    NoticeMgr.Ins.registerCB(NoticeType.SHOP_ShopTypeRefresh, this.hasNews, this, Feature.ShopMystical);
    JumpMgr.Ins.addModuleJumpConfig(Feature.ShopMystical, this.jump, this);
    this.adverts.begin();
  }

  /** After a reconnect, or at the start of a day, the shops may have new goods. */
  override onUpdateData(): void {
    for (const type of this.requested) this.getShopInfo(type);
    NoticeMgr.Ins.updateNotice(NoticeType.SHOP_ShopTypeRefresh);
  }

  override onExitGame(): void {
    this.infos.clear();
    this.requested.clear();
    this.adverts.clear();
    this.lastUpdated = undefined;
  }

  /** The shop that was updated last. In the callback of `getShopInfo` that is the requested one. */
  get curShopInfo(): SShopInfo_Shop_S2C | undefined {
    return this.lastUpdated;
  }

  /** Slots of the shop that was updated last. */
  get curShopGoodsBuyCount(): readonly SBuyRecord_Shop_S2C[] {
    return [...(this.lastUpdated?.buyRecords ?? [])];
  }

  infoOf(type: number): SShopInfo_Shop_S2C | undefined {
    return this.infos.get(type);
  }

  updateShopInfo({ info, type }: { info: SShopInfo_Shop_S2C | undefined; type: number }): void {
    if (!info) return;
    this.infos.set(type, info);
    this.lastUpdated = info;
    this.dispatchEvent(ShopModuleEventType.SHOP_INFO_UPDATE, info);
    this.adverts.onCounted(type);
  }

  getShopInfo(type: number, callback?: (reply: GetShopInfoR_Shop_S2C) => void): void {
    const message = { type };
    this.requested.add(type);
    ShopProxy.Ins.GetShopInfoRequest(message, [message, callback]);
  }

  buy(type: number, id: number, num: number, grid: number, end?: Ending): void {
    const message = { type, id, num, grid };
    this.pay(type, (args) => ShopProxy.Ins.BuyGoodsRequest(message, [message, ...args]), end);
  }

  BuyGoodsBatch(type: number, list: readonly Purchase[]): void {
    const message = { type, list: [...list] };
    this.pay(type, (args) => ShopProxy.Ins.BuyGoodsBatchRequest(message as never, [message, ...args]));
  }

  /** Takes a free refresh. `callback` is only called after a success. */
  refeshShop(type: number, callback: () => void): void {
    const message = { type };
    this.pay(type, (args) => ShopProxy.Ins.RefreshGoodsRequest(message, [message, callback, ...args]));
  }

  /** Pays for a refresh. The server uses up free ones first. */
  buyRefreshCount(type: number, callback: () => void): void {
    this.refeshShop(type, callback);
  }

  /** Whether the shop hasn't been refreshed yet for the last advertisement. Another one would bring nothing. */
  isAdDue(type: number): boolean {
    return this.adverts.isOpen(type);
  }

  /** Plays an advertisement, whose reward is a refresh of the shop. */
  watchAd(type: number): void {
    this.adverts.watch(type);
  }

  setAutoBuySwitch(type: number, autoSwitch: boolean, onEnd?: () => void): void {
    const message = { type, autoSwitch };
    ShopProxy.Ins.SetAutoSwitchRequest(message, [message, new RequestWaiter(onEnd, onEnd)]);
  }

  setAutoBuyGoods(type: number, autoBuyIds: readonly number[], onEnd: Ending): void {
    const message = { type, autoBuyIds: [...autoBuyIds] };
    const send = (args: unknown[]) => ShopProxy.Ins.SetAutoBuyGoodsRequest(message, [message, ...args]);
    this.autoBuyGate.ask(send, onEnd, type);
  }

  /** Number of units bought in a slot since the shop has had these goods. */
  getPurchasedNum(goods: number, grid: number): number {
    const info = this.infos.get(ShopLO.get(goods)?.type ?? -1) ?? this.lastUpdated;
    return info?.buyRecords.find((slot) => slot.id === goods && slot.grid === grid)?.num ?? 0;
  }

  getMaxNum(goods: number): number {
    return shopLimit(goods);
  }

  /** Price of one unit, and `count`; without it, the number of units that can be bought at once. */
  calPriceInfoById(goods: number, count?: number): { unitPrice: number; num: number } {
    const unitPrice = ShopLO.get(goods)?.costs.entites[0]?.num ?? 0;
    return { unitPrice, num: count ?? Math.min(shopLimit(goods), MAX_PURCHASE) };
  }

  /** Text that was stored for a shop in the user cache. */
  getShopCache(type: number): string | undefined {
    return UserCacheMgr.Ins.getData<string>(`${CACHE_PREFIX}${type}`);
  }

  setShopCache(type: number, text: string): void {
    UserCacheMgr.Ins.saveData(`${CACHE_PREFIX}${type}`, text);
  }

  /** Notes that the player has seen today's goods of the black market. */
  markSeen(): void {
    if (!this.hasNews()) return;
    this.setShopCache(ShopType.ShopTypeRefresh, today());
    NoticeMgr.Ins.updateNotice(NoticeType.SHOP_ShopTypeRefresh);
  }

  /** If the answer gets lost, the player sees what was bought as soon as the stores are loaded anew. */
  private pay(type: number, send: (args: unknown[]) => void, end?: Ending): void {
    askForGains(this.purchaseGate, send, end, type);
  }

  /** Opens a shop, by default the black market. */
  private jump(shopType: number = ShopType.ShopTypeRefresh): void {
    ShopMgr.Ins.openByType({ shopType });
  }

  private hasNews(): boolean {
    return this.getShopCache(ShopType.ShopTypeRefresh) !== today();
  }
}

const today = () => TimerManager.getFormatBySecond4(TimerManager.getServerTime());

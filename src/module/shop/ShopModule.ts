import { ShopLO } from '#config/table/shops';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { TimerManager } from '#core/utils/time/TimerManager';
import { type Ending, RequestGate } from '#extension/socket/RequestGate';
import { RequestWaiter } from '#extension/socket/RequestWaiter';
import { JumpMgr } from '#framework/service/JumpMgr';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { BagModule } from '#module/bag/BagModule';
import { NoticeType } from '#module/notice/NoticeType';
import { Feature } from '#proxy/proto/CommonProto';
import {
  type GetShopInfoR_Shop_S2C,
  type SBuyRecord_Shop_S2C,
  ShopType,
  type SShopInfo_Shop_S2C,
} from '#proxy/proto/ShopProto';
import { ShopProxy } from '#proxy/proxy/ShopProxy';
import { MOST_AT_ONCE, shopLimit } from '#rules/growth/shops';
import { BaseModule } from '#runtime/BaseModule';
import { MVCRegister } from '#runtime/MVCRegister';
import { single } from '#runtime/single';
import { hearShopServer } from './hearShopServer';
import { ShopMgr } from './ShopMgr';
import { type ShopEvents, ShopModuleEventType } from './ShopModuleEventType';

export { ShopModuleEventType };

/** Goods in a slot, and how many of them. */
export interface Purchase {
  readonly id: number;
  readonly num: number;
  readonly grid: number;
}

const CACHE = 'ShopCache_';

/** What every shop offers, and all purchases there. */
@MVCRegister
export class ShopModule extends BaseModule<ShopEvents> {
  static get Ins(): ShopModule {
    return single(ShopModule);
  }

  private readonly infos = new Map<number, SShopInfo_Shop_S2C>();
  private latest: SShopInfo_Shop_S2C | undefined;
  /** Shops that were asked for: a lost answer is asked for again. */
  private readonly visited = new Set<number>();
  private readonly sales = new RequestGate((failure, type) => {
    BagModule.Ins.doubt(failure);
    if (failure.reason === 'timeout') this.getShopInfo(Number(type));
  });
  private readonly savings = new RequestGate();
  /** Shops to be refreshed for advertisements that ended while there was no line. */
  private readonly unheardAds: number[] = [];

  override onLoad(): void {
    hearShopServer(this);
  }

  override onEnterGame(): void {
    NoticeMgr.Ins.registerCB(NoticeType.SHOP_ShopTypeRefresh, this.hasNews, this, Feature.ShopMystical);
    JumpMgr.Ins.addModuleJumpConfig(Feature.ShopMystical, this.openBlackMarket, this);
  }

  /** The line is back, or a day has begun: the shops may have new goods. */
  override onUpdateData(): void {
    for (const type of this.unheardAds.splice(0)) this.refreshByAd(type);
    for (const type of this.visited) this.getShopInfo(type);
    NoticeMgr.Ins.updateNotice(NoticeType.SHOP_ShopTypeRefresh);
  }

  override onExitGame(): void {
    NoticeMgr.Ins.removeCB(NoticeType.SHOP_ShopTypeRefresh);
    JumpMgr.Ins.remoModuleJumpConfig(Feature.ShopMystical, this.openBlackMarket);
    this.infos.clear();
    this.visited.clear();
    this.unheardAds.length = 0;
    this.latest = undefined;
  }

  /** What was stored last, of whichever shop. Right after `getShopInfo` that is the shop that was asked for. */
  get curShopInfo(): SShopInfo_Shop_S2C | undefined {
    return this.latest;
  }

  /** The slots of that shop. */
  get curShopGoodsBuyCount(): readonly SBuyRecord_Shop_S2C[] {
    return [...(this.latest?.buyRecords ?? [])];
  }

  infoOf(type: number): SShopInfo_Shop_S2C | undefined {
    return this.infos.get(type);
  }

  /** Whether a purchase or a refresh of the shop waits for its answer. */
  isBusy(type: number): boolean {
    return this.sales.isAsking(type);
  }

  updateShopInfo({ info, type }: { info: SShopInfo_Shop_S2C | undefined; type: number }): void {
    if (!info) return;
    this.infos.set(type, info);
    this.latest = info;
    this.dispatchEvent(ShopModuleEventType.SHOP_INFO_UPDATE, info);
  }

  getShopInfo(type: number, callback?: (reply: GetShopInfoR_Shop_S2C) => void): void {
    const message = { type };
    this.visited.add(type);
    ShopProxy.Ins.GetShopInfoRequest(message, [message, callback]);
  }

  /** `onEnd` is called however it ends. */
  buy(type: number, id: number, num: number, grid: number, onEnd?: () => void): void {
    const message = { type, id, num, grid };
    this.sales.ask((args) => ShopProxy.Ins.BuyGoodsRequest(message, [message, ...args]), onEnd, type);
  }

  BuyGoodsBatch(type: number, list: readonly Purchase[], onEnd?: () => void): void {
    const message = { type, list: [...list] };
    const send = (args: unknown[]) =>
      ShopProxy.Ins.BuyGoodsBatchRequest(message as never, [message, ...args]);
    this.sales.ask(send, onEnd, type);
  }

  /** The free refresh. `callback` is told only of success. */
  refeshShop(type: number, callback: () => void): void {
    const message = { type };
    const send = (args: unknown[]) =>
      ShopProxy.Ins.RefreshGoodsRequest(message, [message, callback, ...args]);
    this.sales.ask(send, undefined, type);
  }

  /** The paid one. The server takes the free ones first. */
  buyRefreshCount(type: number, callback: () => void): void {
    this.refeshShop(type, callback);
  }

  /** For an advertisement that was watched. */
  refreshByAd(type: number): void {
    const message = { type };
    // One that has left may have been counted.
    const waiter = new RequestWaiter(undefined, ({ reason }) => {
      if (reason === 'unsent') this.unheardAds.push(type);
    });
    ShopProxy.Ins.RefreshGoodsByADRequest(message, [message, waiter]);
  }

  setAutoBuySwitch(type: number, autoSwitch: boolean, onEnd?: () => void): void {
    const message = { type, autoSwitch };
    ShopProxy.Ins.SetAutoSwitchRequest(message, [message, new RequestWaiter(onEnd, onEnd)]);
  }

  setAutoBuyGoods(type: number, autoBuyIds: readonly number[], onEnd: Ending): void {
    const message = { type, autoBuyIds: [...autoBuyIds] };
    const send = (args: unknown[]) => ShopProxy.Ins.SetAutoBuyGoodsRequest(message, [message, ...args]);
    this.savings.ask(send, onEnd, type);
  }

  /** How many were bought in a slot since the shop has these goods. */
  getPurchasedNum(goods: number, grid: number): number {
    const info = this.infos.get(ShopLO.get(goods)?.type ?? -1) ?? this.latest;
    return info?.buyRecords.find((slot) => slot.id === goods && slot.grid === grid)?.num ?? 0;
  }

  getMaxNum(goods: number): number {
    return shopLimit(goods);
  }

  /** The price of one when `count` are bought; without a count, how many may be bought at once. */
  calPriceInfoById(goods: number, count?: number): { unitPrice: number; num: number } {
    const unitPrice = ShopLO.get(goods)?.costs.entites[0]?.num ?? 0;
    return { unitPrice, num: count ?? Math.min(shopLimit(goods), MOST_AT_ONCE) };
  }

  /** A text that a shop keeps for the player on this device. */
  getShopCache(type: number): string | undefined {
    return UserCacheMgr.Ins.getData<string>(`${CACHE}${type}`);
  }

  setShopCache(type: number, text: string): void {
    UserCacheMgr.Ins.saveData(`${CACHE}${type}`, text);
  }

  /** Notes that the player has seen today's goods of the black market. */
  markSeen(): void {
    if (!this.hasNews()) return;
    this.setShopCache(ShopType.ShopTypeRefresh, today());
    NoticeMgr.Ins.updateNotice(NoticeType.SHOP_ShopTypeRefresh);
  }

  private openBlackMarket(): void {
    ShopMgr.Ins.openByType({ shopType: ShopType.ShopTypeRefresh });
  }

  private hasNews(): boolean {
    return this.getShopCache(ShopType.ShopTypeRefresh) !== today();
  }
}

const today = () => TimerManager.getFormatBySecond4(TimerManager.getServerTime());

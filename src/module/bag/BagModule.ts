import { ItemLO } from '#config/table/items';
import { type RequestFailure, RequestWaiter } from '#extension/socket/RequestWaiter';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { JumpMgr } from '#framework/service/JumpMgr';
import { NoticeMgr, NoticeOrder } from '#framework/service/notice/NoticeMgr';
import { CommonModule } from '#module/common/CommonModule';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { NoticeType } from '#module/notice/NoticeType';
import { EntityType, Feature } from '#proxy/proto/CommonProto';
import { ItemType, UseType } from '#proxy/proto/PropProto';
import { BagProxy } from '#proxy/proxy/BagProxy';
import { PlayerInfoProxy } from '#proxy/proxy/PlayerInfoProxy';
import { BaseModule } from '#runtime/BaseModule';
import { clock } from '#runtime/Clock';
import { Dictionary } from '#runtime/Dictionary';
import { List } from '#runtime/List';
import { type EventHandler, Listener } from '#runtime/Listener';
import { MVCRegister } from '#runtime/MVCRegister';
import { single } from '#runtime/single';
import { type BagEvents, BagModuleEventType } from './BagModuleEventType';
import { hearBagServer } from './hearBagServer';
import type { ItemDataLoader } from './ItemDataLoader';
import { type ItemEntry, ItemVo } from './ItemVo';

export { BagModuleEventType };

const ITEM = EntityType.EEntityTypeItem;
/** All changes within so many milliseconds are told at once. */
const TELL_AFTER = 100;
/** Kinds that have tabs of their own in the bag. */
const NO_GIFTS = [ItemType.EPropTypeChip, ItemType.EPropTypeHeroSpirit];

/** Every item that the player owns. */
@MVCRegister
export class BagModule extends BaseModule<BagEvents> {
  static get Ins(): BagModule {
    return single(BagModule);
  }

  /** Whether the server has told all items yet. */
  initDataComplete = false;
  /** By code. Items of one code differ in when they expire. */
  private readonly _store = new Dictionary<number, ItemVo[]>();
  /** Codes are its events. */
  private readonly counts = new Listener();
  private telling = 0;

  override onLoad(): void {
    hearBagServer(this);
  }

  override onEnterGame(): void {
    JumpMgr.Ins.addModuleJumpConfig(Feature.Bag, this.jump, this);
    NoticeMgr.Ins.setChildType(NoticeType.bagEntryRedpoint, NoticeType.bagItemRedpoint);
    NoticeMgr.Ins.registerCB(NoticeType.bagItemRedpoint, this.hasBagItemRedPoint, this);
  }

  override onExitGame(): void {
    this._store.clear();
    JumpMgr.Ins.remoModuleJumpConfig(Feature.Bag, this.jump);
    NoticeMgr.Ins.removeCB(NoticeType.bagItemRedpoint);
  }

  /** A new loader for each piece, in the order in which they came. What the tables don't know is left out. */
  get allItems(): List<ItemDataLoader> {
    const list = new List<ItemDataLoader>();
    for (const { code, num, uuid } of this.pieces()) {
      const loader = ItemLO.get(code) && EntityDataLoader.Ins.getDataLoader({ type: ITEM, code, num, uuid });
      if (loader) list.add(loader as ItemDataLoader);
    }
    return list;
  }

  /** How many there are of a code. */
  getItemNumByID(code: number): number {
    return (this._store.get(code) ?? []).reduce((sum, { num }) => sum + num, 0);
  }

  /** The best quality first, and equal ones by their codes. */
  getItemByType(type: ItemType): List<ItemDataLoader> {
    const items = List.from(this.allItems.filter(({ config }) => config.type === type));
    return items.sort((a, b) => b.color - a.color || a.code - b.code);
  }

  hasBagItemByType(type: ItemType): boolean {
    return this._store.getKeys().some((code) => ItemLO.get(code)?.type === type);
  }

  getItem(uuid: string): ItemVo | undefined {
    return this._store.get(Number.parseInt(uuid, 10))?.find((piece) => piece.uuid === uuid);
  }

  addItem(entry: ItemEntry): void {
    this.merge(entry);
    this.tell(entry.code, entry.num);
  }

  /** What isn't there can't be taken. Of what is there, more may be taken than there is, until the server tells. */
  removeItem({ code = 0, num = 0, expiredDt = 0 }: ItemEntry): void {
    this._store
      .get(code)
      ?.find((piece) => piece.expiredDt === expiredDt)
      ?.fixNumber(-num);
    this.dropEmpty();
    this.tell(code, -num);
  }

  /** The server's own count of one item. */
  updateItem(entry: ItemEntry): void {
    EntityDataParser.Ins.settle(ITEM, entry.code);
    this._store.remove(entry.code ?? 0);
    this.addItem(entry);
  }

  /** The server's own list of all items. */
  updateItemInfo(items: Iterable<ItemEntry>): void {
    this.log('刷新背包, items');
    EntityDataParser.Ins.settle(ITEM);
    this._store.clear();
    for (const entry of items) this.addItem(entry);
    this.tellLater();
    NoticeMgr.Ins.updateNotice(NoticeType.bagEntryRedpoint);
  }

  /** All items are there: what waits for them may go on. */
  completeData(): void {
    this.initDataComplete = true;
    NoticeMgr.Ins.orderDone(NoticeOrder.BagData);
  }

  /**
   * After a request without an answer the client can't know what was spent and given: it asks for items and money again.
   * `then` is called when they are there.
   */
  doubt({ reason }: RequestFailure, then?: () => void): void {
    // The next line begins with all of it anyway.
    if (reason !== 'timeout') return;
    BagProxy.Ins.GetPlayerItemRequest();
    PlayerInfoProxy.Ins.GetPlayerInfoRequest([new RequestWaiter(then)]);
  }

  /** Hears of each change of one item's count: [code, how many more or fewer]. */
  addItemListen(code: number, handler: EventHandler, owner?: unknown): void {
    this.counts.addListener(code, handler, owner);
  }

  removeItemListen(code: number, handler: EventHandler, owner?: unknown): void {
    this.counts.removeListener(code, handler, owner);
  }

  /** How many gifts lie in the bag that could be opened. */
  hasBagItemRedPoint(): number {
    return this.pieces().filter(({ code }) => {
      const row = ItemLO.get(code);
      if (row?.useType !== UseType.Direct || !row.showInPropWarehouse) return false;
      return !NO_GIFTS.includes(row.type);
    }).length;
  }

  private jump(): void {
    CommonModule.Ins.switchMainState(Feature.Bag, true);
  }

  private pieces(): ItemVo[] {
    return this._store.getValues().flat();
  }

  private merge(entry: ItemEntry): void {
    const { code = 0, num = 0, expiredDt = 0 } = entry;
    const pieces = this._store.get(code) ?? [];
    if (!pieces.length) this._store.add(code, pieces);
    const piece = pieces.find((other) => other.expiredDt === expiredDt);
    if (piece) piece.fixNumber(num);
    else pieces.push(new ItemVo(entry));
  }

  private dropEmpty(): void {
    for (const [code, pieces] of [...this._store]) {
      const left = pieces.filter(({ num }) => num !== 0);
      if (!left.length) this._store.remove(code);
      else if (left.length < pieces.length) this._store.add(code, left);
    }
  }

  private tell(code = 0, amount = 0): void {
    this.tellLater();
    NoticeMgr.Ins.updateNotice(NoticeType.bagItemRedpoint);
    this.counts.dispatchFrom(this, code, [code, amount]);
  }

  private tellLater(): void {
    this.telling ||= clock.after(TELL_AFTER, () => {
      // What a listener changes while it hears of the change needs no second telling.
      this.dispatchEvent(BagModuleEventType.Update);
      this.telling = 0;
    });
  }
}

import { ItemLO } from '#config/table/items';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { JumpMgr } from '#framework/service/JumpMgr';
import { NoticeMgr, NoticeOrder } from '#framework/service/notice/NoticeMgr';
import { CommonModule } from '#module/common/CommonModule';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { stocks } from '#module/net/stocks';
import { NoticeType } from '#module/notice/NoticeType';
import { EntityType, Feature } from '#proxy/proto/CommonProto';
import { ItemType, UseType } from '#proxy/proto/PropProto';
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
/** Seconds for which changes are collected before `Update` is dispatched. */
const UPDATE_DELAY = 0.1;
/** Item types that never count as gifts. */
const NO_GIFTS = [ItemType.EPropTypeChip, ItemType.EPropTypeHeroSpirit];

/** Every item that the player owns. */
@MVCRegister
export class BagModule extends BaseModule<BagEvents> {
  static get Ins(): BagModule {
    return single(BagModule);
  }

  /** Whether the list of all items has arrived. */
  initDataComplete = false;
  /** Items by code, one entry for each expiry time. */
  private readonly _store = new Dictionary<number, ItemVo[]>();
  /** Tells each change of an item's count, with the item's code as the event. */
  readonly counts = new Listener<Record<number, [code: number, change: number]>>();
  private updateTimer = 0;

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
  }

  /** New loaders for all entries, in the order in which the player got them. Items without a table row are left out. */
  get allItems(): List<ItemDataLoader> {
    const list = new List<ItemDataLoader>();
    for (const { code, num, uuid } of this.pieces()) {
      const loader = ItemLO.get(code) && EntityDataLoader.Ins.getDataLoader({ type: ITEM, code, num, uuid });
      if (loader) list.add(loader as ItemDataLoader);
    }
    return list;
  }

  /** Number of items of a code. */
  getItemNumByID(code: number): number {
    return (this._store.get(code) ?? []).reduce((sum, { num }) => sum + num, 0);
  }

  /** Items of a type: the best quality first, equal ones by code. */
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
    this.dispatchChange(entry.code, entry.num);
  }

  /** Ignores items that the bag doesn't have. A count can become negative until the server's next update. */
  removeItem({ code = 0, num = 0, expiredDt = 0 }: ItemEntry): void {
    this._store
      .get(code)
      ?.find((piece) => piece.expiredDt === expiredDt)
      ?.fixNumber(-num);
    this.dropEmpty();
    this.dispatchChange(code, -num);
  }

  /** Replaces the count of one item with the server's. */
  updateItem(entry: ItemEntry): void {
    EntityDataParser.Ins.settle(ITEM, entry.code);
    this._store.remove(entry.code ?? 0);
    if (entry.num) this.merge(entry);
    this.dispatchChange(entry.code, entry.num);
  }

  /** Replaces all items with the server's list. */
  updateItemInfo(items: Iterable<ItemEntry>): void {
    this.log('刷新背包, items');
    EntityDataParser.Ins.settle(ITEM);
    const before = this.pieces();
    this._store.clear();
    for (const entry of items) this.addItem(entry);
    for (const { code, num } of before) if (!this._store.contains(code)) this.dispatchChange(code, -num);
    this.scheduleUpdate();
    NoticeMgr.Ins.updateNotice(NoticeType.bagEntryRedpoint);
  }

  /** Marks the items as loaded, so that everything that waits for them can continue. */
  completeData(): void {
    this.initDataComplete = true;
    NoticeMgr.Ins.orderDone(NoticeOrder.BagData);
  }

  /** Calls `handler` with [code, difference] after each change of an item's count. Screens and stores hear `counts`. */
  addItemListen(code: number, handler: EventHandler, owner?: unknown): void {
    this.counts.addListener(code, handler, owner);
  }

  removeItemListen(code: number, handler: EventHandler, owner?: unknown): void {
    this.counts.removeListener(code, handler, owner);
  }

  /** Number of gifts in the bag that can be opened. */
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

  private dispatchChange(code = 0, amount = 0): void {
    this.scheduleUpdate();
    NoticeMgr.Ins.updateNotice(NoticeType.bagItemRedpoint);
    this.counts.dispatchFrom(this, code, [code, amount]);
  }

  private scheduleUpdate(): void {
    this.updateTimer ||= clock.after(UPDATE_DELAY, () => {
      // Reset only afterwards, so that changes made by the listeners don't cause another event.
      this.dispatchEvent(BagModuleEventType.Update);
      this.updateTimer = 0;
    });
  }
}

stocks.push(() =>
  BagModule.Ins.allItems.map(({ code }) => {
    return [String(code), { type: ITEM, code, num: BagModule.Ins.getItemNumByID(code) }];
  }),
);

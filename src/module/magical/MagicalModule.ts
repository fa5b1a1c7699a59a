import { MagicalLO } from '#config/table/magicals';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { type RequestFailure, RequestWaiter } from '#extension/socket/RequestWaiter';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { BagModule } from '#module/bag/BagModule';
import { EHeroEventType, HeroModule } from '#module/hero/HeroModule';
import { NoticeType } from '#module/notice/NoticeType';
import { EntityType, Feature } from '#proxy/proto/CommonProto';
import type { Magical_GameDef_S2C } from '#proxy/proto/GameDefProto';
import {
  type MagicalHistoryInfo_Magical_S2C,
  type MagicalPointList_Magical_S2C,
  MagicalType,
} from '#proxy/proto/MagicalProto';
import { MagicalProxy } from '#proxy/proxy/MagicalProxy';
import { FIRST_FINE, feed } from '#rules/growth/magicals';
import { BaseModule } from '#runtime/BaseModule';
import { OpensWith } from '#runtime/MVCRegister';
import { single } from '#runtime/single';
import { canFeed } from './food';
import { hearMagicalServer } from './hearMagicalServer';
import { MagicalHandBook } from './MagicalHandBook';
import { type MagicalEvents, MagicalModuleEventType } from './MagicalModuleEventType';
import { MagicalUtil } from './MagicalUtil';
import { reformNeeds } from './reformNeeds';

export { MagicalModuleEventType };

type Magical = Magical_GameDef_S2C;
/** Of a stack that is held only the name and the change of its count matter. */
type Change = Pick<Magical, 'uuid' | 'num'> & Partial<Magical>;

/** The artifact on the reform screen, as the device remembers it. */
const REFORMED = 'transformMagicalUuid';

const kindOf = (code: number | undefined) => MagicalLO.get(Number(code))?.type;
const { handBookMagic, handBookEntryRedpoint, EnergyTransform, MagicalTransform } = NoticeType;
const { IsOneMagicalCanTransform, MagicalTransformMainViewArrow, MagicalTransformSelectViewTab } = NoticeType;

/** The player's magic artifacts, who wears them, and what feeds them. */
@OpensWith(Feature.Magical, MagicalProxy)
export class MagicalModule extends BaseModule<MagicalEvents> {
  static get Ins(): MagicalModule {
    return single(MagicalModule);
  }

  /** In the order in which they came. */
  readonly uuid2MagicalMap = new Map<string, Magical>();
  readonly heroUuid2MagicalUuidMap = new Map<string, string>();
  /** Counts of what feeds others, by kind. */
  readonly magicalItem2UuidMap = new Map<MagicalType, Map<string, number>>();
  private readonly book = new MagicalHandBook();
  private readonly changed = { list: false, heroes: false, items: false };
  private reformed = '';

  override onLoad(): void {
    hearMagicalServer(this);
    for (const event of [
      MagicalModuleEventType.MagicalListUpdate,
      MagicalModuleEventType.HeroMagicalListUpdate,
    ] as const) {
      this.hear(this, event, () => HeroModule.Ins.dispatchEvent(EHeroEventType.GearUpdate));
    }
  }

  override onEnterGame(): void {
    const notices = NoticeMgr.Ins;
    this.ask();
    notices.registerCB(handBookMagic, () => this.book.hasAnyPoint, this);
    notices.registerCB(MagicalTransform, this.isReformDue, this);
    notices.registerCB(IsOneMagicalCanTransform, this.couldReform, this);
    notices.setChildType(handBookEntryRedpoint, handBookMagic);
    notices.setChildType(EnergyTransform, [MagicalTransform, IsOneMagicalCanTransform]);
    notices.setChildType(MagicalTransformMainViewArrow, IsOneMagicalCanTransform);
    notices.setChildType(MagicalTransformSelectViewTab, IsOneMagicalCanTransform);
    this.curTransformMagicalUuid = String(UserCacheMgr.Ins.getBaseTypeData(REFORMED) ?? '');
    for (const [type, code] of MagicalUtil.getTransformCost()) {
      if (type === EntityType.EEntityTypeItem) {
        BagModule.Ins.addItemListen(code, this.updateReformDots, this);
      }
    }
  }

  /** A line that broke may have taken some news with it. */
  override onUpdateData(): void {
    this.ask();
  }

  override onExitGame(): void {
    for (const [, code] of MagicalUtil.getTransformCost()) {
      BagModule.Ins.removeItemListen(code, this.updateReformDots, this);
    }
    for (const notice of [handBookMagic, MagicalTransform, IsOneMagicalCanTransform]) {
      NoticeMgr.Ins.removeCB(notice);
    }
    this.clear();
    this.book.clear();
    this.reformed = '';
  }

  // --- what the server tells ---

  /** Of a count of 0 nothing is left. */
  addOrUpdateMagical(record: Magical | undefined, dispatch = true): void {
    if (!record) return;
    const { uuid, heroUuid, code } = record;
    if (!Number(record.num)) {
      this.removeMagical(uuid, dispatch);
      return;
    }
    const { uuid2MagicalMap: all, heroUuid2MagicalUuidMap: wearers } = this;
    const before = all.get(uuid);
    all.set(uuid, record);
    this.changed.list = true;
    if (before?.heroUuid && before.heroUuid !== heroUuid) this.takeFrom(before.heroUuid, uuid);
    if (heroUuid) {
      const other = all.get(wearers.get(heroUuid) ?? '');
      if (other && other.uuid !== uuid) other.heroUuid = '';
      wearers.set(heroUuid, uuid);
      this.changed.heroes = true;
    }
    const kind = kindOf(code);
    if (kind !== undefined && kind !== MagicalType.Normal) {
      const counts = this.magicalItem2UuidMap.get(kind) ?? new Map<string, number>();
      this.magicalItem2UuidMap.set(kind, counts.set(uuid, Number(record.num)));
      this.changed.items = true;
    }
    if (dispatch) this.tell();
  }

  removeMagical(uuid: string, dispatch = true): void {
    const record = this.uuid2MagicalMap.get(uuid);
    if (!record) return;
    this.uuid2MagicalMap.delete(uuid);
    this.changed.list = true;
    if (record.heroUuid) this.takeFrom(record.heroUuid, uuid);
    for (const counts of this.magicalItem2UuidMap.values()) {
      if (counts.delete(uuid)) this.changed.items = true;
    }
    if (dispatch) this.tell();
  }

  updateMagicalByList(list: Iterable<Magical> | undefined, clear = false): void {
    if (clear) this.clear();
    for (const record of list ?? []) this.addOrUpdateMagical(record, false);
    this.tell();
  }

  /** Adds what a reward brings, or by a negative number takes what was spent. */
  handleClientRewardAndCost(change: Change): void {
    if (!change.uuid) return;
    const held = this.uuid2MagicalMap.get(change.uuid);
    const num = Number(change.num);
    if (!held) {
      if (num > 0) this.addOrUpdateMagical(change as Magical);
      return;
    }
    // Artifacts are one of a kind: the list of the same reply has brought this one already.
    if (num > 0 && kindOf(held.code) === MagicalType.Normal) return;
    held.num = Math.max(0, Number(held.num) + num);
    this.addOrUpdateMagical(held);
  }

  /** After a request without an answer nobody knows whether the server has done it. */
  doubt({ reason }: RequestFailure): void {
    if (reason === 'timeout') this.ask();
  }

  // --- artifacts ---

  getMagical(uuid: string): Magical | undefined {
    return this.uuid2MagicalMap.get(uuid);
  }

  getHeroMagical(heroUuid: string): Magical | undefined {
    return this.getMagical(this.heroUuid2MagicalUuidMap.get(heroUuid) ?? '');
  }

  getMagicalNum(code: number): number {
    const all = [...this.uuid2MagicalMap.values()];
    return all.reduce((sum, record) => sum + (Number(record.code) === code ? Number(record.num) : 0), 0);
  }

  getMagicalUpItemNum(kind: MagicalType): number {
    return [...(this.magicalItem2UuidMap.get(kind)?.values() ?? [])].reduce((sum, num) => sum + num, 0);
  }

  /** What lies ready is enough for the next level. */
  isMagicalCanUpLevel(uuid: string): boolean {
    const record = this.getMagical(uuid);
    if (!record || MagicalUtil.isMagicalMaxLevel(record)) return false;
    const { code, level } = record;
    let gained = 0;
    for (const other of this.uuid2MagicalMap.values()) {
      if (other === record || !canFeed(code, other)) continue;
      gained += (MagicalLO.get(Number(other.code))?.decomposeExp ?? 0) * Number(other.num);
      if (feed({ code, level, exp: Number(record.exp ?? 0) }, gained).level > level) return true;
    }
    return false;
  }

  isMagicalCanUpStar(uuid: string): boolean {
    const record = this.getMagical(uuid);
    if (!record || (MagicalLO.get(Number(record.code))?.color ?? 0) < FIRST_FINE) return false;
    return [...record.entry].some(([place, line]) =>
      MagicalUtil.isMagicalEnoughUpStar(record, line, Number(place)),
    );
  }

  /** An artifact lies ready that nobody wears. */
  isHaveNoHeroMagical(): boolean {
    if (!UnlockMgr.Ins.checkPass(Feature.Magical).allow) return false;
    return [...this.uuid2MagicalMap.values()].some(
      ({ code, heroUuid }) => !heroUuid && kindOf(code) === MagicalType.Normal,
    );
  }

  isHeroMagicalHaveRed(heroUuid: string): boolean {
    const worn = this.getHeroMagical(heroUuid);
    if (!worn) return this.isHaveNoHeroMagical();
    return this.isMagicalCanUpLevel(worn.uuid) || this.isMagicalCanUpStar(worn.uuid);
  }

  // --- the handbook ---

  updateHandBookList(points: Iterable<readonly [number, MagicalPointList_Magical_S2C]> | undefined): void {
    this.book.setPoints(points);
    NoticeMgr.Ins.updateNotice(handBookMagic);
  }

  updateHisToryList(list: Iterable<MagicalHistoryInfo_Magical_S2C> | undefined): void {
    this.book.addHistory(list);
    NoticeMgr.Ins.updateNotice(handBookMagic);
  }

  magicHandbookActivateCallBack(
    points: Iterable<readonly [number, MagicalPointList_Magical_S2C]> | undefined,
    starExp: number,
    args: readonly unknown[],
  ): void {
    this.updateHandBookList(points);
    HeroModule.Ins.addCommonInfoStarExp(starExp);
    this.dispatchEvent(MagicalModuleEventType.MagicStarHandBookPoint, args);
  }

  /** Everything that the handbook collects. */
  getMagicHandBookData(): { code: number; type: EntityType; color: number }[] {
    return MagicalLO.store.getValues().flatMap(({ code, color, type }) => {
      return type === MagicalType.Normal ? [{ code, type: EntityType.EEntityTypeMagical, color }] : [];
    });
  }

  checkHasMagicByCode(code: number) {
    return this.book.historyOf(code);
  }

  checkMagicIsFirstReceive(code: number) {
    return this.book.hasClaimed(code);
  }

  checkOneMagicHasRedPoint(code: number): boolean {
    return this.book.hasPoint(code);
  }

  checkMagicHasCanReceive(code: number): [next: number, reached: number] {
    return this.book.nextPoint(code);
  }

  // --- reform ---

  get curTransformMagicalUuid(): string {
    return this.reformed;
  }
  set curTransformMagicalUuid(uuid: string) {
    if (uuid === this.reformed) return;
    this.reformed = uuid;
    UserCacheMgr.Ins.saveBaseTypeData(REFORMED, uuid);
    this.updateReformDots();
  }

  checkIsOpenTransform(): boolean {
    return UnlockMgr.Ins.checkPass(Feature.MagicalReform).allow;
  }

  checkHaveMagicalCanTransform(): boolean {
    return [...this.uuid2MagicalMap.values()].some((record) => MagicalUtil.isMagicalCanTransform(record));
  }

  updateReformDots(): void {
    NoticeMgr.Ins.updateNotice(MagicalTransform);
    NoticeMgr.Ins.updateNotice(IsOneMagicalCanTransform);
  }

  private get mayReform(): boolean {
    return this.checkIsOpenTransform() && reformNeeds.isInGuild();
  }

  private isReformDue(): boolean {
    const record = this.getMagical(this.reformed);
    return record !== undefined && this.mayReform && MagicalUtil.isReformDue(record);
  }

  /** None is being reformed, and one could be. */
  private couldReform(): boolean {
    if (this.getMagical(this.reformed) || !this.mayReform) return false;
    return [...this.uuid2MagicalMap.values()].some(
      (record) => MagicalUtil.isMagicalCanTransform(record) && MagicalUtil.isReformDue(record),
    );
  }

  private ask(): void {
    MagicalProxy.Ins.GetMagicalInfoRequest([new RequestWaiter(undefined, (failure) => this.doubt(failure))]);
  }

  private clear(): void {
    this.uuid2MagicalMap.clear();
    this.heroUuid2MagicalUuidMap.clear();
    this.magicalItem2UuidMap.clear();
  }

  private takeFrom(heroUuid: string, uuid: string): void {
    if (this.heroUuid2MagicalUuidMap.get(heroUuid) === uuid) this.heroUuid2MagicalUuidMap.delete(heroUuid);
    this.changed.heroes = true;
  }

  private tell(): void {
    const { list, heroes, items } = this.changed;
    Object.assign(this.changed, { list: false, heroes: false, items: false });
    if (list) {
      this.dispatchEvent(MagicalModuleEventType.MagicalListUpdate);
      this.updateReformDots();
    }
    if (heroes) this.dispatchEvent(MagicalModuleEventType.HeroMagicalListUpdate);
    if (items) this.dispatchEvent(MagicalModuleEventType.MagicalItemListUpdate);
  }
}

import { MagicalLO } from '#config/table/magicals';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { type RequestFailure, RequestWaiter } from '#extension/socket/RequestWaiter';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { BagModule } from '#module/bag/BagModule';
import { EHeroEventType, HeroModule } from '#module/hero/HeroModule';
import { stocks } from '#module/net/stocks';
import { NoticeType } from '#module/notice/NoticeType';
import { EntityType, Feature } from '#proxy/proto/CommonProto';
import type { Magical_GameDef_S2C } from '#proxy/proto/GameDefProto';
import {
  type MagicalHistoryInfo_Magical_S2C,
  type MagicalPointList_Magical_S2C,
  MagicalType,
} from '#proxy/proto/MagicalProto';
import { MagicalProxy } from '#proxy/proxy/MagicalProxy';
import { feed, MIN_STAR_COLOR } from '#rules/growth/magicals';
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
/** A reward or a cost. If the player has the record already, `uuid` and the change of `num` are enough. */
type Change = Pick<Magical, 'uuid' | 'num'> & Partial<Magical>;

/** Key in the user cache for the uuid of the artifact on the reform screen. */
const REFORMED_KEY = 'transformMagicalUuid';

const kindOf = (code: number | undefined) => MagicalLO.get(Number(code))?.type;
const { handBookMagic, handBookEntryRedpoint, EnergyTransform, MagicalTransform } = NoticeType;
const { IsOneMagicalCanTransform, MagicalTransformMainViewArrow, MagicalTransformSelectViewTab } = NoticeType;

/** The player's magic artifacts, the heroes that wear them, and the materials that they are fed with. */
@OpensWith(Feature.Magical, MagicalProxy)
export class MagicalModule extends BaseModule<MagicalEvents> {
  static get Ins(): MagicalModule {
    return single(MagicalModule);
  }

  /** Artifacts and stacks of materials, in the order in which the player got them. */
  readonly uuid2MagicalMap = new Map<string, Magical>();
  readonly heroUuid2MagicalUuidMap = new Map<string, string>();
  /** Counts of materials by kind, then by uuid. */
  readonly magicalItem2UuidMap = new Map<MagicalType, Map<string, number>>();
  private readonly book = new MagicalHandBook();
  private readonly pendingEvents = { list: false, heroes: false, items: false };
  private reformedUuid = '';
  /** Whether the server has sent all artifacts. */
  isLoaded = false;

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
    this.requestAll();
    notices.registerCB(handBookMagic, () => this.book.hasAnyPoint, this);
    notices.registerCB(MagicalTransform, this.isReformDue, this);
    notices.registerCB(IsOneMagicalCanTransform, this.couldReform, this);
    notices.setChildType(handBookEntryRedpoint, handBookMagic);
    notices.setChildType(EnergyTransform, [MagicalTransform, IsOneMagicalCanTransform]);
    notices.setChildType(MagicalTransformMainViewArrow, IsOneMagicalCanTransform);
    notices.setChildType(MagicalTransformSelectViewTab, IsOneMagicalCanTransform);
    this.curTransformMagicalUuid = String(UserCacheMgr.Ins.getBaseTypeData(REFORMED_KEY) ?? '');
    for (const [type, code] of MagicalUtil.getTransformCost()) {
      if (type === EntityType.EEntityTypeItem) {
        BagModule.Ins.addItemListen(code, this.updateReformDots, this);
      }
    }
  }

  /** Messages may have been lost while the connection was down. */
  override onUpdateData(): void {
    this.requestAll();
  }

  override onExitGame(): void {
    for (const [, code] of MagicalUtil.getTransformCost()) {
      BagModule.Ins.removeItemListen(code, this.updateReformDots, this);
    }
    for (const notice of [handBookMagic, MagicalTransform, IsOneMagicalCanTransform]) {
      NoticeMgr.Ins.removeCB(notice);
    }
    this.clear();
    this.isLoaded = false;
    this.book.clear();
    this.reformedUuid = '';
  }

  // --- updates from the server ---

  /** Stores a record, or removes it if its `num` is 0. */
  addOrUpdateMagical(record: Magical | undefined, dispatch = true): void {
    if (!record) return;
    const { uuid, heroUuid, code } = record;
    if (!Number(record.num)) {
      this.removeMagical(uuid, dispatch);
      return;
    }
    const { uuid2MagicalMap: magicals, heroUuid2MagicalUuidMap: wearers } = this;
    const before = magicals.get(uuid);
    magicals.set(uuid, record);
    this.pendingEvents.list = true;
    if (before?.heroUuid && before.heroUuid !== heroUuid) this.unlinkWearer(before.heroUuid, uuid);
    if (heroUuid) {
      const other = magicals.get(wearers.get(heroUuid) ?? '');
      if (other && other.uuid !== uuid) other.heroUuid = '';
      wearers.set(heroUuid, uuid);
      this.pendingEvents.heroes = true;
    }
    const kind = kindOf(code);
    if (kind !== undefined && kind !== MagicalType.Normal) {
      const counts = this.magicalItem2UuidMap.get(kind) ?? new Map<string, number>();
      this.magicalItem2UuidMap.set(kind, counts.set(uuid, Number(record.num)));
      this.pendingEvents.items = true;
    }
    if (dispatch) this.dispatchPending();
  }

  removeMagical(uuid: string, dispatch = true): void {
    const record = this.uuid2MagicalMap.get(uuid);
    if (!record) return;
    this.uuid2MagicalMap.delete(uuid);
    this.pendingEvents.list = true;
    if (record.heroUuid) this.unlinkWearer(record.heroUuid, uuid);
    for (const counts of this.magicalItem2UuidMap.values()) {
      if (counts.delete(uuid)) this.pendingEvents.items = true;
    }
    if (dispatch) this.dispatchPending();
  }

  updateMagicalByList(list: Iterable<Magical> | undefined, clear = false): void {
    if (clear) {
      this.clear();
      this.isLoaded = true;
    }
    for (const record of list ?? []) this.addOrUpdateMagical(record, false);
    this.dispatchPending();
  }

  /** Adds a reward; a cost has a negative `num`. */
  handleClientRewardAndCost(change: Change): void {
    if (!change.uuid) return;
    const held = this.uuid2MagicalMap.get(change.uuid);
    const num = Number(change.num);
    if (!held) {
      if (num > 0) this.addOrUpdateMagical(change as Magical);
      return;
    }
    // An artifact that is stored already came with the list of the same reply; only materials are counted.
    if (num > 0 && kindOf(held.code) === MagicalType.Normal) return;
    held.num = Math.max(0, Number(held.num) + num);
    this.addOrUpdateMagical(held);
  }

  /** After a timeout the client can't know whether the server has done the request, so it asks for all records. */
  doubt({ reason }: RequestFailure): void {
    if (reason === 'timeout') this.requestAll();
  }

  // --- artifacts ---

  getMagical(uuid: string): Magical | undefined {
    return this.uuid2MagicalMap.get(uuid);
  }

  getHeroMagical(heroUuid: string): Magical | undefined {
    return this.getMagical(this.heroUuid2MagicalUuidMap.get(heroUuid) ?? '');
  }

  getMagicalNum(code: number): number {
    const records = [...this.uuid2MagicalMap.values()];
    return records.reduce((sum, record) => sum + (Number(record.code) === code ? Number(record.num) : 0), 0);
  }

  getMagicalUpItemNum(kind: MagicalType): number {
    return [...(this.magicalItem2UuidMap.get(kind)?.values() ?? [])].reduce((sum, num) => sum + num, 0);
  }

  /** Whether the player has enough food to raise the artifact by a level. */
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
    if (!record || (MagicalLO.get(Number(record.code))?.color ?? 0) < MIN_STAR_COLOR) return false;
    return [...record.entry].some(([place, line]) =>
      MagicalUtil.isMagicalEnoughUpStar(record, line, Number(place)),
    );
  }

  /** Whether the player has an artifact that no hero wears. */
  isHaveNoHeroMagical(): boolean {
    if (!UnlockMgr.Ins.checkPass(Feature.Magical).allow) return false;
    return [...this.uuid2MagicalMap.values()].some(
      ({ code, heroUuid }) => !heroUuid && kindOf(code) === MagicalType.Normal,
    );
  }

  isHeroMagicalHaveRed(heroUuid: string): boolean {
    const wornArtifact = this.getHeroMagical(heroUuid);
    if (!wornArtifact) return this.isHaveNoHeroMagical();
    return this.isMagicalCanUpLevel(wornArtifact.uuid) || this.isMagicalCanUpStar(wornArtifact.uuid);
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

  /** All kinds of artifacts that the handbook lists. */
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
    return this.reformedUuid;
  }
  set curTransformMagicalUuid(uuid: string) {
    if (uuid === this.reformedUuid) return;
    this.reformedUuid = uuid;
    UserCacheMgr.Ins.saveBaseTypeData(REFORMED_KEY, uuid);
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
    const record = this.getMagical(this.reformedUuid);
    return record !== undefined && this.mayReform && MagicalUtil.isReformDue(record);
  }

  /** Whether the reform screen is empty, and an artifact is ready for it. */
  private couldReform(): boolean {
    if (this.getMagical(this.reformedUuid) || !this.mayReform) return false;
    return [...this.uuid2MagicalMap.values()].some(
      (record) => MagicalUtil.isMagicalCanTransform(record) && MagicalUtil.isReformDue(record),
    );
  }

  private requestAll(): void {
    MagicalProxy.Ins.GetMagicalInfoRequest([new RequestWaiter(undefined, (failure) => this.doubt(failure))]);
  }

  private clear(): void {
    this.uuid2MagicalMap.clear();
    this.heroUuid2MagicalUuidMap.clear();
    this.magicalItem2UuidMap.clear();
  }

  private unlinkWearer(heroUuid: string, uuid: string): void {
    if (this.heroUuid2MagicalUuidMap.get(heroUuid) === uuid) this.heroUuid2MagicalUuidMap.delete(heroUuid);
    this.pendingEvents.heroes = true;
  }

  private dispatchPending(): void {
    const { list, heroes, items } = this.pendingEvents;
    Object.assign(this.pendingEvents, { list: false, heroes: false, items: false });
    if (list) {
      this.dispatchEvent(MagicalModuleEventType.MagicalListUpdate);
      this.updateReformDots();
    }
    if (heroes) this.dispatchEvent(MagicalModuleEventType.HeroMagicalListUpdate);
    if (items) this.dispatchEvent(MagicalModuleEventType.MagicalItemListUpdate);
  }
}

stocks.push(() => {
  const { isLoaded, uuid2MagicalMap } = MagicalModule.Ins;
  if (!isLoaded) return undefined;
  return [...uuid2MagicalMap.values()].map(({ uuid, code, num }) => {
    return [uuid, { type: EntityType.EEntityTypeMagical, code: Number(code), num: Number(num) }];
  });
});

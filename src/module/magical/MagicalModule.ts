import { MagicalLO } from '#config/table/magicals';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { BagModule } from '#module/bag/BagModule';
import { type GearChange, withValues } from '#module/gear/GearStore';
import { gear } from '#module/gear/gear';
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

/** Key in the user cache for the uuid of the artifact on the reform screen. */
const REFORMED_KEY = 'transformMagicalUuid';

const { MagicalListUpdate, HeroMagicalListUpdate, MagicalItemListUpdate } = MagicalModuleEventType;
type ListEvent = typeof MagicalListUpdate | typeof HeroMagicalListUpdate | typeof MagicalItemListUpdate;

const kindOf = (code: number) => MagicalLO.get(code)?.type;
const { handBookMagic, handBookEntryRedpoint, EnergyTransform, MagicalTransform } = NoticeType;
const { IsOneMagicalCanTransform, MagicalTransformMainViewArrow, MagicalTransformSelectViewTab } = NoticeType;

/** The player's magic artifacts, the heroes that wear them, and the materials that they are fed with. */
@OpensWith(Feature.Magical, MagicalProxy)
export class MagicalModule extends BaseModule<MagicalEvents> {
  static get Ins(): MagicalModule {
    return single(MagicalModule);
  }

  readonly magicals = gear.magical;
  private readonly book = new MagicalHandBook();
  private readonly pendingEvents = new Set<ListEvent>();
  private reformedUuid = '';

  override onLoad(): void {
    hearMagicalServer(this);
    this.hear(this, MagicalListUpdate, () => HeroModule.Ins.dispatchEvent(EHeroEventType.GearUpdate));
  }

  override onEnterGame(): void {
    const notices = NoticeMgr.Ins;
    MagicalProxy.Ins.GetMagicalInfoRequest([]);
    notices.registerCB(handBookMagic, () => this.book.hasAnyPoint, this);
    notices.registerCB(MagicalTransform, this.isReformDue, this);
    notices.registerCB(IsOneMagicalCanTransform, this.couldReform, this);
    notices.setChildType(handBookEntryRedpoint, handBookMagic);
    notices.setChildType(EnergyTransform, [MagicalTransform, IsOneMagicalCanTransform]);
    notices.setChildType(MagicalTransformMainViewArrow, IsOneMagicalCanTransform);
    notices.setChildType(MagicalTransformSelectViewTab, IsOneMagicalCanTransform);
    this.curTransformMagicalUuid = String(UserCacheMgr.Ins.getBaseTypeData(REFORMED_KEY) ?? '');
    for (const [type, code] of MagicalUtil.getTransformCost()) {
      if (type === EntityType.EEntityTypeItem) this.hear(BagModule.Ins.counts, code, this.updateReformDots);
    }
  }

  override onExitGame(): void {
    this.magicals.clear();
    this.book.clear();
    this.reformedUuid = '';
  }

  // --- updates from the server ---

  /** Stores a record, or removes it if its `num` is 0. */
  addOrUpdateMagical(record: Magical | undefined, dispatch = true): void {
    if (!record) return;
    const before = this.magicals.find(record.uuid);
    this.magicals.put(record);
    this.pendingEvents.add(MagicalListUpdate);
    if (before?.heroUuid || record.heroUuid) this.pendingEvents.add(HeroMagicalListUpdate);
    if (!this.magicals.isWearable(record)) this.pendingEvents.add(MagicalItemListUpdate);
    if (dispatch) this.dispatchPending();
  }

  removeMagical(uuid: string, dispatch = true): void {
    const record = this.magicals.find(uuid);
    if (record) this.addOrUpdateMagical(withValues(record, { num: 0 }), dispatch);
  }

  updateMagicalByList(list: Iterable<Magical> | undefined, clear = false): void {
    if (clear) this.magicals.replace([]);
    for (const record of list ?? []) this.addOrUpdateMagical(record, false);
    this.dispatchPending();
  }

  /** Adds a reward; a cost has a negative `num`. */
  handleClientRewardAndCost(change: GearChange<Magical>): void {
    const held = this.getMagical(change.uuid);
    // An artifact that is stored already came with the list of the same reply; only materials are counted.
    if (held && change.num > 0 && this.magicals.isWearable(held)) return;
    if (change.uuid) this.addOrUpdateMagical(this.magicals.after(change));
  }

  // --- artifacts ---

  /** Artifacts and stacks of materials, in the order in which the player got them. */
  get uuid2MagicalMap(): ReadonlyMap<string, Magical> {
    return this.magicals.pieces;
  }

  get heroUuid2MagicalUuidMap(): ReadonlyMap<string, string> {
    const worn = this.magicals.list.filter(({ heroUuid }) => heroUuid);
    return new Map(worn.map(({ heroUuid, uuid }) => [heroUuid, uuid]));
  }

  /** Counts of materials by kind, then by uuid. */
  get magicalItem2UuidMap(): ReadonlyMap<MagicalType, ReadonlyMap<string, number>> {
    const ofKind = (kind: MagicalType) => this.magicals.list.filter(({ code }) => kindOf(code) === kind);
    const counts = (kind: MagicalType) => new Map(ofKind(kind).map(({ uuid, num }) => [uuid, num]));
    return new Map([MagicalType.Exp, MagicalType.Star].map((kind) => [kind, counts(kind)]));
  }

  getMagical(uuid: string): Magical | undefined {
    return this.magicals.find(uuid);
  }

  getHeroMagical(heroUuid: string): Magical | undefined {
    return this.magicals.worn(heroUuid);
  }

  getMagicalNum(code: number): number {
    return this.magicals.count(code);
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
    for (const other of this.magicals.list) {
      if (other === record || !canFeed(code, other)) continue;
      gained += (MagicalLO.get(other.code)?.decomposeExp ?? 0) * other.num;
      if (feed({ code, level, exp: record.exp }, gained).level > level) return true;
    }
    return false;
  }

  isMagicalCanUpStar(uuid: string): boolean {
    const record = this.getMagical(uuid);
    if (!record || (MagicalLO.get(record.code)?.color ?? 0) < MIN_STAR_COLOR) return false;
    return [...record.entry].some(([place, line]) => MagicalUtil.isMagicalEnoughUpStar(record, line, place));
  }

  /** Whether the player has an artifact that no hero wears. */
  isHaveNoHeroMagical(): boolean {
    return this.magicals.isOpen && this.magicals.hasFree;
  }

  isHeroMagicalHaveRed(heroUuid: string): boolean {
    return this.magicals.isDue(heroUuid);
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
    return this.magicals.list.some((record) => MagicalUtil.isMagicalCanTransform(record));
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
    return this.magicals.list.some(
      (record) => MagicalUtil.isMagicalCanTransform(record) && MagicalUtil.isReformDue(record),
    );
  }

  private dispatchPending(): void {
    for (const event of [MagicalListUpdate, HeroMagicalListUpdate, MagicalItemListUpdate] as const) {
      if (!this.pendingEvents.delete(event)) continue;
      this.dispatchEvent(event);
      if (event === MagicalListUpdate) this.updateReformDots();
    }
  }
}
